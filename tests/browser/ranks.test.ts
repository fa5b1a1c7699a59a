import { expect, it } from 'vitest';
import type { RankModule } from '#module/rank/RankModule';
import { adventureOf } from '#server/game/adventure/state';
import { GameHost, TIMEOUT } from './GameHost';

declare const game: { RankModule: typeof RankModule };

const host = new GameHost();

it('a ranking of a thousand players scrolls to the player’s own row, and another ranking can replace it', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 241, record: 240, claimed: 240 });
  });
  await player.tap('hangupView/btn_left_bottom');
  await player.tap('hangupView/RANK');
  await player.waitForText('300关', TIMEOUT);
  const list = 'commonRankSubView/content';
  const ownRank = await player.run(() => game.RankModule.Ins.getLocalRankList(121)?.selfRank);
  expect(ownRank?.rank).toBeGreaterThan(50);
  // The player's row always shows below the list, and once more in it.
  const rows = async () =>
    (await player.texts()).filter(({ text }) => text === ownRank?.playerBaseInfo?.name);
  const before = (await rows()).length;
  for (let i = 0; i < 40 && (await rows()).length === before; i++) await player.drag(list, 0, -420);
  expect((await rows()).length).toBe(before + 1);
  await player.savePicture('ranks-own');

  await player.tapIn('commonRankAndRewardPanel/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + height * 0.3,
  ]);
  await player.waitForText('战力');
  await expect
    .poll(() => player.run(() => game.RankModule.Ins.getLocalRankList(2)?.ranks.length), {
      timeout: TIMEOUT,
    })
    .toBe(1000);
  await player.savePicture('ranks-strength');
});
