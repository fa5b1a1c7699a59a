import { afterAll, beforeAll, expect, it } from 'vitest';
import type { RankModule } from '#module/rank/RankModule';
import { adventureOf } from '#server/game/adventure/state';
import { GameHost, PATIENCE } from './GameHost';

declare const game: { RankModule: typeof RankModule };

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

it('a thousand players scroll by until the own row comes, and the next list takes its place', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 241, record: 240, claimed: 240 });
  });
  await player.tap('hangupView/btn_left_bottom');
  await player.tap('hangupView/RANK');
  await player.read('300关', PATIENCE);
  const list = 'commonRankSubView/content';
  const own = await player.run(() => game.RankModule.Ins.getLocalRankList(121)?.selfRank);
  expect(own?.rank).toBeGreaterThan(50);
  // The own row stands below the list and in it.
  const rows = async () => (await player.texts()).filter(({ text }) => text === own?.playerBaseInfo?.name);
  const before = (await rows()).length;
  for (let i = 0; i < 40 && (await rows()).length === before; i++) await player.drag(list, 0, -420);
  expect((await rows()).length).toBe(before + 1);
  await player.keep('ranks-own');

  await player.tapIn('commonRankAndRewardPanel/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + height * 0.3,
  ]);
  await player.read('战力');
  await expect
    .poll(() => player.run(() => game.RankModule.Ins.getLocalRankList(2)?.ranks.length), {
      timeout: PATIENCE,
    })
    .toBe(1000);
  await player.keep('ranks-strength');
  await player.leave();
});
