import { afterAll, beforeAll, expect, it } from 'vitest';
import type { SeenNode } from '#core/stage/testHandle';
import type { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';

declare const game: {
  see(path: string): SeenNode | undefined;
  CommonModule: typeof CommonModule;
  PveEntranceConfig: typeof PveEntranceConfig;
};

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const pass = (player: ServerPlayer, record: number) =>
  Object.assign(adventureOf(player), { section: record + 1, record, claimed: record });

/** In place of the real modes, which come and change: one that is closed, and one that can be entered. */
function makeUp([main, redraw]: readonly [Feature, CommonModuleEventType]): void {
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

it('the menu leads to the challenges once they are open, and each of them says when it opens', async () => {
  const player = await host.join((newcomer) => pass(newcomer, 10), { touch: true });
  const [page, menu] = ['commonEntranceView', 'mainView/menu10820'];
  const begin = async () => {
    const inTheWay = () => game.see('loginView')?.shown || game.see('announcementPanel')?.shown;
    await expect.poll(() => player.run(inTheWay), { timeout: PATIENCE }).toBeFalsy();
  };
  await begin();
  await player.touch(menu);
  await player.read('通关第18关解锁');
  expect((await player.see(page))?.shown).toBeFalsy();

  pass(host.served, 18);
  await player.reload();
  await player.find(GAME, PATIENCE);
  await begin();
  await player.touch(menu);
  await player.find(page);
  await player.keep('entrance');

  await player.run(makeUp, [Feature.Main, CommonModuleEventType.RefreshCommonEntranceView] as const);
  await player.read('明年见');
  const tapCard = async (mode: string) => {
    const card = (await player.texts()).find(({ text }) => text === mode);
    if (!card) throw new Error(`${mode} is missing`);
    await player.page.touchscreen.tap(card.x + card.width / 2, card.y + 150);
  };
  await tapCard('云中漫步');
  await player.read('暂未开启');
  await tapCard('海底寻宝');
  await expect.poll(() => player.page.title()).toBe('entered');
  await player.touch('mainView/menu2701');
  await player.find(GAME);
  await expect.poll(async () => (await player.see(page))?.shown).toBeFalsy();

  await player.leave();
});
