import { afterAll, beforeAll, expect, it } from 'vitest';
import { own as adventureOf } from '#server/game/adventure/state';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';

let host: GameHost;
/** The same player, as the server knows him. */
let served: ServerPlayer;
beforeAll(async () => {
  host = await GameHost.start();
  beforeLogin((newcomer) => {
    served = newcomer;
    if (!adventureOf(newcomer).record) passed(10);
  });
});
afterAll(() => host.close());

const passed = (record: number) =>
  Object.assign(adventureOf(served), { section: record + 1, record, claimed: record });

it('the menu leads to the challenges once they are open, and each of them says when it opens', async () => {
  const player = await host.enter({ touch: true });
  const touch = async (path: string) => {
    const { x, y, width, height } = await player.find(path, PATIENCE);
    await player.page.touchscreen.tap(x + width / 2, y + height / 2);
  };
  const [page, menu] = ['commonEntranceView', 'mainView/menu10820'];
  const begin = async () => {
    const inTheWay = () => game.see('loginView')?.shown || game.see('announcementPanel')?.shown;
    await expect.poll(() => player.run(inTheWay), { timeout: PATIENCE }).toBeFalsy();
  };
  await touch('announcementPanel/btn_close');
  await begin();
  await touch(menu);
  await player.read('通关第18关解锁');
  expect((await player.see(page))?.shown).toBeFalsy();

  passed(18);
  await player.page.reload();
  await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
  await player.find(GAME, PATIENCE);
  await begin();
  await touch(menu);
  await player.find(page);
  await player.keep('entrance');
  // The words stand on the card; a tap says them once more.
  for (const [mode, words] of [
    ['荣耀之塔', '暂未开启'],
    ['竞技赛', '通关第34关解锁'],
  ]) {
    const said = async () => (await player.texts()).filter(({ text }) => text === words).length;
    const before = await said();
    const card = (await player.texts()).find(({ text }) => text === mode);
    if (!card) throw new Error(`${mode} is missing`);
    await player.page.touchscreen.tap(card.x + card.width / 2, card.y + 150);
    await expect.poll(said, { timeout: PATIENCE }).toBe(before + 1);
  }
  await touch('mainView/menu2701');
  await player.find(GAME);
  await expect.poll(async () => (await player.see(page))?.shown).toBeFalsy();

  expect(player.errors).toEqual([]);
  await player.leave();
});
