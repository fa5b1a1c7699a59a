import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { type JarData, jars } from '#rules/activities/jars';
import { atStage } from '#rules/growth/stageShares';
import { adventureOf } from '#server/game/adventure/state';
import { Item, item, share } from '#tables/game/codes';
import { PATIENCE } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';
import { flyPast, jumpFor } from './playSkill';

declare const game: { BagModule: typeof BagModule; UIMgr: typeof UIMgr };

const { BirdieJump, UltimateJump, NanGuaDeng, LanternPray, LanternFestivalEnvoy, Activity6017 } =
  ActivityType;
// Skill needs the usual pace.
const bella = new Participant(
  [BirdieJump, UltimateJump, NanGuaDeng, LanternPray, LanternFestivalEnvoy, Activity6017],
  1,
);
let player: Player;

beforeEach(() => {
  player = bella.player;
});

it('the bird and the jumper are played to their first rewards', { timeout: 5 * PATIENCE }, async () => {
  const honey = bella.count(Item.Honey);
  const worth = (hundredths: number) =>
    atStage(share(hundredths, Item.Honey), adventureOf(bella.served).record)[2];
  await bella.open(BirdieJump);
  await player.tap('ActView3071/btn_begin', PATIENCE);
  await flyPast(player, 5);
  await player.keep('games-bird');
  await player.find('ActView337EndView/endNum', PATIENCE);
  await player.keep('games-end');
  expect(bella.count(Item.Honey)).toBe(honey + worth(50));
  await bella.agree(BirdieJump, Item.Honey);
  await player.tap('ActView337EndView/closeTips');
  await player.find('ActView3071/btn_begin');

  await bella.open(UltimateJump);
  await player.tap('ActView71/BtnStart', PATIENCE);
  await jumpFor(player, 10);
  // He is falling: whoever leaves now has earned it all the same.
  await player.keep('games-jump');
  await bella.leave();
  await expect
    .poll(() => bella.count(Item.Honey), { timeout: PATIENCE })
    .toBe(honey + worth(50) + worth(300));
  await bella.agree(UltimateJump, Item.Honey);
});

it('jars are broken by hand and by themselves, down to the next layer', {
  timeout: 5 * PATIENCE,
}, async () => {
  bella.own(item(Item.Mallet, 200));
  const data = () => jars.data(bella.told(NanGuaDeng)) as JarData;
  await bella.open(NanGuaDeng);
  await player.tap('ActView340/ButtonAdd', PATIENCE);
  await player.tapIn('ActView340Chose/list', ({ x, y }) => [x + 100, y + 100]);
  await player.tap('ActView340Chose/btn_sure');
  await expect.poll(() => data().bigReward.code, { timeout: PATIENCE }).toBeGreaterThan(0);
  await player.find('ActView340/ButtonChoose');
  // Two quick taps on one jar open it once.
  for (const place of [40, 40, 160])
    await player.tapIn('ActView340/ListCan', ({ x, y }) => [x + place, y + 50]);
  await expect.poll(() => data().zMap.filter(Boolean).length, { timeout: PATIENCE }).toBe(2);
  await bella.agree(NanGuaDeng, Item.Mallet);
  expect(bella.count(Item.Mallet)).toBe(198);
  await player.keep('games-jars');

  if (!data().bigReward.targeted) {
    await player.tap('ActView340/ButtonOneTap');
    await player.find('ActView340/LabelTip');
    await player.keep('games-jars-run');
  }
  await expect.poll(() => data().bigReward.targeted, { timeout: PATIENCE }).toBe(1);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await player.keep('games-jars-prize');
  await bella.dismiss('CommonRewardView');
  await bella.agree(NanGuaDeng, Item.Mallet);
  const broken = data().zMap.filter(Boolean).length;
  expect(bella.count(Item.Mallet)).toBe(200 - broken);

  await player.find('ActView340/nextPlace');
  await player.tap('ActView340/nextPlace');
  await player.find('ActView340/NewLayer');
  await player.keep('games-jars-down');
  await bella.leave();
  await bella.agree(NanGuaDeng, Item.Mallet);
  expect(data().layerNum).toBe(2);
  await bella.open(NanGuaDeng);
  await player.read('2层');
  await player.tap('ActView340/ButtonReward');
  await player.find('ActView340RewardPanel/itemList');
});

it('the lantern festival leads to its activities, and keeps what has grown', {
  timeout: 5 * PATIENCE,
}, async () => {
  const stars = () => player.run((code) => game.BagModule.Ins.getItemNumByID(code), Item.WishStar);
  const before = await stars();
  // As if he had hung up a lantern some hours ago.
  const act = bella.act<{ since: number }>(LanternPray);
  act.take(11);
  bella.told(LanternPray);
  act.own.since = act.now - 9 * 3600;
  await player.tap('hangupView/ActivityLantern', PATIENCE);
  await player.find('ActLanternEntrance/light', PATIENCE);
  await player.keep('games-lanterns');
  const waiting = (bella.told(LanternPray) as { rewards: number[][] }).rewards;
  expect(waiting).toHaveLength(9);
  await player.tap('ActLanternEntrance/gp_19_rewards');
  await expect
    .poll(() => (bella.told(LanternPray) as { rewards: [] }).rewards, { timeout: PATIENCE })
    .toEqual([]);
  const grown = waiting.filter(([, code]) => code === Item.WishStar).reduce((sum, [, , num]) => sum + num, 0);
  await expect.poll(stars, { timeout: PATIENCE }).toBe(before + grown);
  await bella.dismiss('CommonRewardView');

  await player.tap('ActLanternEntrance/btn_43');
  await player.tap('ActView43/img_back', PATIENCE);
  await player.tap('ActLanternEntrance/btn_17');
  await player.tap('ActView6017/btn_begin', PATIENCE);
  for (
    let misses = 0;
    misses < 400 && !(await player.run(() => game.UIMgr.Ins.isOpen('ActView337EndView')));
    misses++
  )
    await player.tapAt(360, 900);
  await player.tap('ActView337EndView/closeTips', PATIENCE);
  await player.tap('ActView6017/btn_close');
  await player.find('ActLanternEntrance/btn_43');
});
