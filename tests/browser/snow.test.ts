import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { type SnowData, snowField } from '#rules/activities/snowField';
import { DAY, untilNextDay } from '#server/game/days';
import { diamonds, Item, item } from '#tables/game/codes';
import { TIMEOUT } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';
import { runClockFrom } from './runClockFrom';

declare const game: { ActivityModule: typeof ActivityModule; UIMgr: typeof UIMgr };

const { SnowmanMerge, ResourceRanking, ThanksgivingFeast, MoonCakeEating, CutDownTrees } = ActivityType;
const contests = [ResourceRanking, ThanksgivingFeast];
const NOW = Math.floor(Date.now() / 1000);
// Noon of the present day: neighbours have had half a day for the contests.
runClockFrom(NOW + untilNextDay(NOW) - DAY / 2);
const bella = new Participant([
  ...[SnowmanMerge, MoonCakeEating, CutDownTrees],
  ...contests,
  ...contests.map((code) => code + 2),
]);
let player: Player;

beforeEach(() => {
  player = bella.player;
});

// --- the snow ---

const snow = () => snowField.data(bella.serverData(SnowmanMerge)) as SnowData;
/** Distances between the field's places, and the centre of the first place, in the prefab's units. */
const [STEP_X, STEP_Y, CENTRE] = [139, 105, [67, 56]];

/** Position on the page of a place's centre. Places are counted from 1. */
async function placeOf(place: number, columns: number): Promise<[number, number]> {
  const { x, y, width } = await player.find('ActView249/gp_snowMan', TIMEOUT);
  const unit = width / (columns * STEP_X);
  const [column, row] = [(place - 1) % columns, Math.floor((place - 1) / columns)];
  return [x + (column * STEP_X + CENTRE[0]) * unit, y + (row * STEP_Y + CENTRE[1]) * unit];
}
async function plant(place: number, columns: number): Promise<void> {
  const at = await placeOf(place, columns);
  await player.tapIn('ActView249/gp_snowMan', () => at);
}
/** Waits until the field has this number of snowmen. */
const waitForSnowmen = (num: number) =>
  expect.poll(() => snow().landInfo.length, { timeout: TIMEOUT }).toBe(num);
async function drag(from: number, to: number, columns: number, isHeld = false): Promise<void> {
  const { mouse } = player.page;
  await mouse.move(...(await placeOf(from, columns)));
  await mouse.down();
  await mouse.move(...(await placeOf(to, columns)), { steps: 6 });
  if (isHeld) await player.savePicture('snow-dragging');
  await mouse.up();
}

it('snowmen are merged by dragging until the field has the one that it asks for', async () => {
  bella.setAmounts(item(Item.Snowflake, 10));
  await bella.open(SnowmanMerge);
  for (let place = 1; place <= 8; place++) await plant(place, 4);
  await waitForSnowmen(8);
  await bella.expectSync(SnowmanMerge, Item.Snowflake);
  // A snowman can't merge with an empty place.
  await drag(1, 16, 4);
  await player.waitForText('相同等级的雪人才可合成');
  await drag(6, 5, 4, true);
  await waitForSnowmen(7);
  await bella.expectSync(SnowmanMerge);
  const tickets = bella.count(Item.SummonTicket);
  await player.find('ActView249Reward/btn_get', TIMEOUT);
  await player.savePicture('snow-reached');
  await player.tap('ActView249Reward/btn_get');
  await bella.waitForCount(Item.SummonTicket, tickets + 1);
  // The snowman turns into the reward. A player who leaves during this animation still gets it.
  await player.savePicture('snow-claimed');
  await bella.leaveByButton();
  await bella.expectSync(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  expect(snow()).toMatchObject({ placeLevel: 2, targeted: [1], landInfo: { length: 6 } });
  await bella.dismiss('CommonRewardView');
  await bella.open(SnowmanMerge);
  await plant(20, 5);
  await waitForSnowmen(7);
  await bella.expectSync(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
});

it('automatic play continues until it is stopped, also while the window is closed', async () => {
  player = await bella.replacePlayer();
  bella.setAmounts(item(Item.Snowflake, 90));
  // Skips the first fields, which would be finished too soon.
  for (const field of [1, 2, 3]) bella.act(SnowmanMerge).take(field);
  await player.run((code) => game.ActivityModule.Ins.askForData(code), SnowmanMerge);
  await bella.expectSync(SnowmanMerge);
  await bella.open(SnowmanMerge);
  await player.tap('ActView249/autoBtn', TIMEOUT);
  await expect.poll(() => snow().maxLevel, { timeout: TIMEOUT }).toBeGreaterThan(1);
  await player.savePicture('snow-auto');
  // Leaves during the longest animation, in which pairs move together.
  await bella.leaveByButton();
  const { score } = snow();
  await expect.poll(() => snow().score, { timeout: TIMEOUT }).toBeGreaterThan(score);
  await bella.open(SnowmanMerge);
  await player.find('ActView249Reward/btn_get', TIMEOUT);
  await player.tap('ActView249Reward/btn_get');
  await bella.takeReward();
  await player.find('ActView249/newFieldName', TIMEOUT);
  await player.savePicture('snow-new-field');
  await bella.waitUntilPlayed();
  await expect.poll(() => snow().placeLevel, { timeout: TIMEOUT }).toBe(5);
  await bella.expectSync(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  const flakes = bella.count(Item.Snowflake);
  await player.tap('ActView249/autoBtn');
  await expect.poll(() => bella.count(Item.Snowflake), { timeout: TIMEOUT }).toBeLessThan(flakes);
  await player.tap('ActView249/autoBtn');
  // The last throw may still be under way.
  await player.waitForAnswers();
  await bella.expectSync(SnowmanMerge, Item.Snowflake);
  const left = bella.count(Item.Snowflake);
  await player.wait(3000);
  expect(bella.count(Item.Snowflake)).toBe(left);
});

// --- contests ---

it.each([
  ['an airship', ResourceRanking, Item.Coal, 'Actview23/btn_Touch'],
  ['a feast', ThanksgivingFeast, Item.RoastChicken, 'Actview1023/ColorBtn'],
])('items that are given to %s bring a rank and a reward', async (_, code, thing, use) => {
  bella.setAmounts(item(thing, 420));
  await bella.open(code);
  const rankOf = () =>
    player.run(
      ([which, me]) => {
        const { ranks } = game.ActivityModule.Ins.getData(which) as {
          ranks: { rank: number; playerBaseInfo: { playerId: number } }[];
        };
        return ranks.find(({ playerBaseInfo }) => playerBaseInfo.playerId === me)?.rank;
      },
      [code, bella.serverPlayer.id],
    );
  const honey = bella.count(Item.Honey);
  await player.tap(use, TIMEOUT);
  await player.tap('actview88UseView/btn_buy');
  await bella.waitForCount(thing, 419);
  await bella.waitUntilPlayed();
  await bella.expectSync(code, Item.Honey, thing);
  expect(bella.count(Item.Honey)).toBeGreaterThan(honey);
  expect(await rankOf()).toBeGreaterThan(1);

  await player.tap(use);
  await player.tap('actview88UseView/maxBtn');
  await player.tap('actview88UseView/btn_buy');
  await bella.waitForCount(thing, 0);
  await player.savePicture(`contest-${code}`);
  await bella.leaveByButton();
  await bella.expectSync(code, Item.Honey, thing, Item.SummonTicket);
  expect(await rankOf()).toBe(1);
  await bella.open(code);
  await player.find(use, TIMEOUT);
});

// --- festival food, and rewards that collect over time ---

it('moon cakes bring points, and points a reward', async () => {
  bella.setAmounts(item(Item.MoonCake, 23));
  await bella.open(MoonCakeEating);
  // After 19 cakes without a prize, the next one must have one.
  Object.assign(bella.act<{ misses: number }>(MoonCakeEating).own, { misses: 19 });
  const tickets = bella.count(Item.SummonTicket);
  await player.tap('ActView18/ColorBtn', TIMEOUT);
  await bella.waitForCount(Item.MoonCake, 13);
  await player.savePicture('eating-prize');
  await player.tap('commonRewardView/open_crystal_btn', TIMEOUT);
  await bella.waitForCount(Item.MoonCake, 3);
  await bella.expectSync(MoonCakeEating, Item.MoonCake, Item.SummonTicket);
  expect(bella.count(Item.SummonTicket)).toBeGreaterThan(tickets);
  await bella.dismiss('CommonRewardView');
  const stars = bella.count(Item.WishStar);
  await player.tap('ActView18/btnNode');
  await bella.waitForCount(Item.WishStar, stars + 5);
  await bella.takeReward();
  await bella.expectSync(MoonCakeEating, Item.WishStar);
});

it('an axe is bought, and the rewards of three hours are claimed', async () => {
  bella.setAmounts(diamonds(100));
  await bella.open(CutDownTrees);
  await player.tap('ActView19/btn_buy', TIMEOUT);
  await player.tap('commonTipsDialog/btn_confirm');
  await player.waitForText('当前砍树间隔:60分钟');
  await player.tap('ActView19/btn_close');
  const act = bella.act<{ since: number }>(CutDownTrees);
  act.own.since -= 3 * 3600;
  await player.run((code) => game.ActivityModule.Ins.askForData(code), CutDownTrees);
  await player.run(() => game.UIMgr.Ins.open('ActMidAutumnEntrance', 0));
  await player.find('ActMidAutumnEntrance/gp_19_rewards', TIMEOUT);
  await expect.poll(() => (bella.serverData(CutDownTrees) as { rewards: [] }).rewards.length).toBe(3);
  await bella.expectSync(CutDownTrees);
  await player.tap('ActMidAutumnEntrance/gp_19_rewards');
  await bella.takeReward();
  expect((bella.serverData(CutDownTrees) as { rewards: [] }).rewards).toEqual([]);
  await bella.expectSync(CutDownTrees, Item.Honey, Item.WishStar, Item.Iron, Item.SummonerFeather);
});
