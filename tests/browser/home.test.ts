import { expect, it } from 'vitest';
import type { SeenNode } from '#core/stage/testHandle';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ChampionModule } from '#module/champion/ChampionModule';
import type { HangUpModule } from '#module/hangup/HangUpModule';
import type { ModuleMgr } from '#runtime/ModuleMgr';
import { adventureOf } from '#server/game/adventure/state';
import { GameHost, TIMEOUT } from './GameHost';

declare const game: {
  see(path: string): SeenNode | undefined;
  UIMgr: typeof UIMgr;
  ModuleMgr: typeof ModuleMgr;
  HangUpModule: typeof HangUpModule;
  ChampionModule: typeof ChampionModule;
};

const windows = [
  [375, 553],
  [360, 640],
  [1024, 600],
  [1080, 2400],
  [1440, 900],
  [2560, 1440],
  [280, 653],
  [720, 1280],
];

const host = new GameHost();

it('scene and menu fill windows of all sizes, and locked buttons say so', async () => {
  const player = await host.join();
  await player.page.waitForFunction(() => !game.see('loginView')?.shown);
  await player.find('battle_pve_view/img_bg_1', TIMEOUT);
  // The stores of locked features aren't created yet.
  const lazyStores = () =>
    player.run(() =>
      [...game.ModuleMgr.Ins['activeTypes']]
        .map(({ name }) => name)
        .filter((name) => /^(Champion|Guild|Rune|Canyon)Module/.test(name)),
    );
  expect(await lazyStores()).toEqual([]);
  const gaps: string[] = [];
  for (const [width, height] of windows) {
    await player.page.setViewportSize({ width, height });
    await player.waitUntilStill();
    for (const name of ['battle_pve_view/img_bg_1', 'mainView/menuBar']) {
      const seen = await player.see(name);
      const isWide = seen && seen.x <= 0.5 && seen.x + seen.width >= width - 0.5;
      const isHigh = seen && seen.y + seen.height >= height - 0.5 && (name.includes('menu') || seen.y <= 0.5);
      if (!isWide || !isHigh) gaps.push(`${name} at ${width} × ${height}`);
    }
    for (const text of await player.overflowingTexts()) gaps.push(`${text} at ${width} × ${height}`);
  }
  expect(gaps).toEqual([]);
  for (const [part, words] of [
    ['mainView/menu10820', '解锁'],
    ['hangupView/playerHead', '个人信息'],
    ['hangupView/btn_player', '个人信息'],
    ['hangupView/resourceBar/resourceItem', '测试支付'],
  ]) {
    await player.tap(part);
    await player.waitForText(words);
    await player.savePicture(`home-${words}`);
    await player.run(() => game.UIMgr.Ins.closeByLayerType(0));
  }

  // Progress unlocks some of the features, whose stores then request their data.
  Object.assign(adventureOf(host.serverPlayer), { section: 61, record: 60, claimed: 60 });
  await player.run(() => {
    const store = game.HangUpModule.Ins;
    if (store.challengeInfo) Object.assign(store.challengeInfo, { sectionId: 61, record: 60 });
    store.updateChallengeInfo(store.challengeInfo);
  });
  expect((await lazyStores()).sort()).toEqual(['ChampionModule', 'GuildModule', 'RuneModule']);
  await player.page.waitForFunction(() => game.ChampionModule.Ins.championInfo);
});
