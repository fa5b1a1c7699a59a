import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { type JarData, jars } from '#rules/activities/jars';
import { atStage } from '#rules/growth/stageShares';
import { adventureOf } from '#server/game/adventure/state';
import { Item, item, share } from '#tables/game/codes';
import { TIMEOUT } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';
import { flyPast, jumpFor } from './playSkill';

declare const game: { BagModule: typeof BagModule; UIMgr: typeof UIMgr };

const { BirdieJump, UltimateJump, NanGuaDeng, LanternPray, LanternFestivalEnvoy, Activity6017 } =
  ActivityType;
// Games of skill run at normal speed.
const bella = new Participant(
  [BirdieJump, UltimateJump, NanGuaDeng, LanternPray, LanternFestivalEnvoy, Activity6017],
  1,
);
let player: Player;

beforeEach(() => {
  player = bella.player;
});

it('the bird and the jumper are played to their first rewards', async () => {
  const honey = bella.count(Item.Honey);
  const worth = (hundredths: number) =>
    atStage(share(hundredths, Item.Honey), adventureOf(bella.serverPlayer).record)[2];
  await player.keepOpen('ActView337EndView');
  await bella.open(BirdieJump);
  await flyPast(player, 5);
  await player.savePicture('games-bird');
  await player.find('ActView337EndView/endNum', TIMEOUT);
  await player.savePicture('games-end');
  expect(bella.count(Item.Honey)).toBe(honey + worth(50));
  await bella.expectSync(BirdieJump, Item.Honey);
  await player.tap('ActView337EndView/closeTips');
  await player.find('ActView3071/btn_begin');

  await bella.open(UltimateJump);
  await jumpFor(player, 10);
  // The game ends with this fall. A player who leaves now still gets the reward.
  await player.savePicture('games-jump');
  await bella.leave();
  await expect.poll(() => bella.count(Item.Honey), { timeout: TIMEOUT }).toBe(honey + worth(50) + worth(300));
  await bella.expectSync(UltimateJump, Item.Honey);
});

it('jars are broken by hand and automatically, down to the next layer', async () => {
  bella.setAmounts(item(Item.Mallet, 200));
  const data = () => jars.data(bella.serverData(NanGuaDeng)) as JarData;
  await bella.open(NanGuaDeng);
  await player.tap('ActView340/ButtonAdd', TIMEOUT);
  await player.tapIn('ActView340Chose/list', ({ x, y }) => [x + 100, y + 100]);
  await player.tap('ActView340Chose/btn_sure');
  await expect.poll(() => data().bigReward.code, { timeout: TIMEOUT }).toBeGreaterThan(0);
  // The chosen prize, which is below 0, mustn't be in the first jars: its reward would cover the others.
  const { own } = bella.act<{ holds: number[] }>(NanGuaDeng);
  const [prize, ...others] = own.holds.toSorted((a, b) => a - b);
  own.holds = [...others.slice(0, 12), prize, ...others.slice(12)];
  await player.find('ActView340/ButtonChoose');
  // Two quick taps on one jar open it once.
  for (const place of [40, 40, 160])
    await player.tapIn('ActView340/ListCan', ({ x, y }) => [x + place, y + 50]);
  await expect.poll(() => data().zMap.filter(Boolean).length, { timeout: TIMEOUT }).toBe(2);
  await bella.expectSync(NanGuaDeng, Item.Mallet);
  expect(bella.count(Item.Mallet)).toBe(198);
  await player.savePicture('games-jars');

  if (!data().bigReward.targeted) {
    await player.tap('ActView340/ButtonOneTap');
    await player.find('ActView340/LabelTip');
    await player.savePicture('games-jars-run');
  }
  await expect.poll(() => data().bigReward.targeted, { timeout: TIMEOUT }).toBe(1);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await player.savePicture('games-jars-prize');
  await bella.dismiss('CommonRewardView');
  await bella.expectSync(NanGuaDeng, Item.Mallet);
  const broken = data().zMap.filter(Boolean).length;
  expect(bella.count(Item.Mallet)).toBe(200 - broken);

  await player.find('ActView340/nextPlace');
  await player.tap('ActView340/nextPlace');
  await player.find('ActView340/NewLayer');
  await player.savePicture('games-jars-down');
  await bella.leave();
  await bella.expectSync(NanGuaDeng, Item.Mallet);
  expect(data().layerNum).toBe(2);
  await bella.open(NanGuaDeng);
  await player.waitForText('2层');
  await player.tap('ActView340/ButtonReward');
  await player.find('ActView340RewardPanel/itemList');
});

it('the lantern festival opens its activities, and pays the rewards that a lantern has collected', async () => {
  const stars = () => player.run((code) => game.BagModule.Ins.getItemNumByID(code), Item.WishStar);
  const before = await stars();
  // The player has hung up a lantern nine hours ago.
  const act = bella.act<{ since: number }>(LanternPray);
  act.take(11);
  bella.serverData(LanternPray);
  act.own.since = act.now - 9 * 3600;
  await player.tap('hangupView/ActivityLantern', TIMEOUT);
  await player.find('ActLanternEntrance/light', TIMEOUT);
  await player.savePicture('games-lanterns');
  const waiting = (bella.serverData(LanternPray) as { rewards: number[][] }).rewards;
  expect(waiting).toHaveLength(9);
  await player.tap('ActLanternEntrance/gp_19_rewards');
  await expect
    .poll(() => (bella.serverData(LanternPray) as { rewards: [] }).rewards, { timeout: TIMEOUT })
    .toEqual([]);
  const grown = waiting.filter(([, code]) => code === Item.WishStar).reduce((sum, [, , num]) => sum + num, 0);
  await expect.poll(stars, { timeout: TIMEOUT }).toBe(before + grown);
  await bella.dismiss('CommonRewardView');

  await player.tap('ActLanternEntrance/btn_43');
  await player.tap('ActView43/img_back', TIMEOUT);
  await player.tap('ActLanternEntrance/btn_17');
  await player.tap('ActView6017/btn_begin', TIMEOUT);
  let isOver = false;
  const end = player.page
    .waitForFunction(() => game.UIMgr.Ins.isOpen('ActView337EndView'), undefined, { timeout: 2 * TIMEOUT })
    .finally(() => {
      isOver = true;
    });
  while (!isOver) await player.tapAt(360, 900);
  await end;
  // The last tap may have closed the result already.
  await player.dismiss('ActView337EndView');
  await player.tap('ActView6017/btn_close');
  await player.find('ActLanternEntrance/btn_43');
});
