import { afterAll, beforeAll, expect, it } from 'vitest';
import { own as adventureOf } from '#server/game/adventure/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const pass = (player: ServerPlayer, record: number) =>
  Object.assign(adventureOf(player), { section: record + 1, record, claimed: record });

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
  const enter = async (mode: string) => {
    const card = (await player.texts()).find(({ text }) => text === mode);
    if (!card) throw new Error(`${mode} is missing`);
    await player.page.touchscreen.tap(card.x + card.width / 2, card.y + 150);
  };
  // The words stand on the card; a tap says them once more.
  const said = async () => (await player.texts()).filter(({ text }) => text === '通关第34关解锁').length;
  const before = await said();
  await enter('竞技赛');
  await expect.poll(said, { timeout: PATIENCE }).toBe(before + 1);
  await enter('荣耀之塔');
  await player.touch('championView/btn_close', PATIENCE);
  await player.find(page);
  await player.touch('mainView/menu2701');
  await player.find(GAME);
  await expect.poll(async () => (await player.see(page))?.shown).toBeFalsy();

  expect(player.errors).toEqual([]);
  await player.leave();
});
