import { expect, it } from 'vitest';
import type { SeenNode } from '#core/stage/testHandle';
import type { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, TIMEOUT } from './GameHost';

declare const game: {
  see(path: string): SeenNode | undefined;
  CommonModule: typeof CommonModule;
  PveEntranceConfig: typeof PveEntranceConfig;
};

const host = new GameHost();

const setPassedStages = (player: ServerPlayer, record: number) =>
  Object.assign(adventureOf(player), { section: record + 1, record, claimed: record });

/** Runs in the page: replaces the real modes, which may change, with a closed one and an open one. */
function replaceModes([main, redraw]: readonly [Feature, CommonModuleEventType]): void {
  const { PveEntranceConfig: config, CommonModule: common } = game;
  const [real] = config.ENTRANCE_CONFIG.values();
  const row = { ...real, moduleId: main };
  const enter = () => {
    document.title = 'entered';
  };
  const modes = [
    { ...row, playName: '云中漫步', getOpenInfo: () => ({ isOpen: false, tip1: '明年见' }) },
    { ...row, playName: '海底寻宝', getOpenInfo: () => ({ isOpen: true }), clickFun: enter },
  ];
  config.ENTRANCE_CONFIG = new Map(modes.map((mode, i) => [i, mode]));
  common.Ins.dispatchEvent(redraw as CommonModuleEventType.RefreshCommonEntranceView);
}

it('the menu opens the page of all modes once it is unlocked, and closed modes say when they open', async () => {
  const player = await host.join((newcomer) => setPassedStages(newcomer, 10), { touch: true });
  const [page, menu] = ['commonEntranceView', 'mainView/menu10820'];
  const waitUntilFree = async () => {
    const isCovered = () => game.see('loginView')?.shown || game.see('announcementPanel')?.shown;
    await expect.poll(() => player.run(isCovered), { timeout: TIMEOUT }).toBeFalsy();
  };
  await waitUntilFree();
  await player.touch(menu);
  await player.waitForText('通关第18关解锁');
  expect((await player.see(page))?.shown).toBeFalsy();

  setPassedStages(host.serverPlayer, 18);
  await player.reload();
  await player.find(GAME, TIMEOUT);
  await waitUntilFree();
  await player.touch(menu);
  await player.find(page);
  await player.savePicture('entrance');

  await player.run(replaceModes, [Feature.Main, CommonModuleEventType.RefreshCommonEntranceView] as const);
  await player.waitForText('明年见');
  const tapCard = async (mode: string) => {
    await player.waitUntilStill();
    const card = (await player.texts()).find(({ text }) => text === mode);
    if (!card) throw new Error(`${mode} is missing`);
    await player.page.touchscreen.tap(card.x + card.width / 2, card.y + 150);
  };
  await tapCard('云中漫步');
  await player.waitForText('暂未开启');
  await tapCard('海底寻宝');
  await expect.poll(() => player.page.title()).toBe('entered');
  await player.touch('mainView/menu2701');
  await player.find(GAME);
  await expect.poll(async () => (await player.see(page))?.shown).toBeFalsy();
});
