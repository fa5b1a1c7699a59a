import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { type SnowData, snowField } from '#rules/activities/snowField';
import { DAY, untilNextDay } from '#server/game/days';
import { diamonds, Item, item } from '#tables/game/codes';
import { PATIENCE } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';
import { runClockFrom } from './runClockFrom';

declare const game: { ActivityModule: typeof ActivityModule; UIMgr: typeof UIMgr };

const { SnowmanMerge, ResourceRanking, ThanksgivingFeast, MoonCakeEating, CutDownTrees } = ActivityType;
const contests = [ResourceRanking, ThanksgivingFeast];
const NOW = Math.floor(Date.now() / 1000);
// Others have had half a day for the contests.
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

const snow = () => snowField.data(bella.told(SnowmanMerge)) as SnowData;
const [STEP_X, STEP_Y, MIDDLE] = [139, 105, [67, 56]];

/** The middle of a place, from 1, on the page. */
async function placeOf(place: number, columns: number): Promise<[number, number]> {
  const { x, y, width } = await player.find('ActView249/gp_snowMan', PATIENCE);
  const unit = width / (columns * STEP_X);
  const [column, row] = [(place - 1) % columns, Math.floor((place - 1) / columns)];
  return [x + (column * STEP_X + MIDDLE[0]) * unit, y + (row * STEP_Y + MIDDLE[1]) * unit];
}
async function plant(place: number, columns: number): Promise<void> {
  const at = await placeOf(place, columns);
  await player.tapIn('ActView249/gp_snowMan', () => at);
}
const stand = (num: number) => expect.poll(() => snow().landInfo.length, { timeout: PATIENCE }).toBe(num);
async function drag(from: number, to: number, columns: number, isHeld = false): Promise<void> {
  const { mouse } = player.page;
  await mouse.move(...(await placeOf(from, columns)));
  await mouse.down();
  await mouse.move(...(await placeOf(to, columns)), { steps: 6 });
  if (isHeld) await player.keep('snow-dragging');
  await mouse.up();
}

it('snowmen are dragged together until the field has the one that it wants', {
  timeout: 5 * PATIENCE,
}, async () => {
  bella.own(item(Item.Snowflake, 10));
  await bella.open(SnowmanMerge);
  for (let place = 1; place <= 8; place++) await plant(place, 4);
  await stand(8);
  await bella.agree(SnowmanMerge, Item.Snowflake);
  // Nobody becomes one with an empty place.
  await drag(1, 16, 4);
  await player.read('相同等级的雪人才可合成');
  await drag(6, 5, 4, true);
  await stand(7);
  await bella.agree(SnowmanMerge);
  const tickets = bella.count(Item.SummonTicket);
  await player.find('ActView249Reward/btn_get', PATIENCE);
  await player.keep('snow-reached');
  await player.tap('ActView249Reward/btn_get');
  await bella.holds(Item.SummonTicket, tickets + 1);
  // He is becoming the reward: whoever leaves now has it all the same.
  await player.keep('snow-claimed');
  await bella.walkOut();
  await bella.agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  expect(snow()).toMatchObject({ placeLevel: 2, targeted: [1], landInfo: { length: 6 } });
  await bella.dismiss('CommonRewardView');
  await bella.open(SnowmanMerge);
  await plant(20, 5);
  await stand(7);
  await bella.agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
});

it('the snow field plays by itself, also out of sight, until it is stopped', {
  timeout: 5 * PATIENCE,
}, async () => {
  player = await bella.replace();
  bella.own(item(Item.Snowflake, 90));
  // The first fields would be done too soon.
  for (const field of [1, 2, 3]) bella.act(SnowmanMerge).take(field);
  await player.run((code) => game.ActivityModule.Ins.askForData(code), SnowmanMerge);
  await bella.agree(SnowmanMerge);
  await bella.open(SnowmanMerge);
  await player.tap('ActView249/autoBtn', PATIENCE);
  await expect.poll(() => snow().maxLevel, { timeout: PATIENCE }).toBeGreaterThan(1);
  await player.keep('snow-auto');
  // The longest of all: pairs on their way.
  await bella.walkOut();
  const { score } = snow();
  await expect.poll(() => snow().score, { timeout: PATIENCE }).toBeGreaterThan(score);
  await bella.open(SnowmanMerge);
  await player.find('ActView249Reward/btn_get', PATIENCE);
  await player.tap('ActView249Reward/btn_get');
  await bella.takeReward();
  await player.find('ActView249/newFieldName', PATIENCE);
  await player.keep('snow-new-field');
  await bella.watch();
  await expect.poll(() => snow().placeLevel, { timeout: PATIENCE }).toBe(5);
  await bella.agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  const flakes = bella.count(Item.Snowflake);
  await player.tap('ActView249/autoBtn');
  await expect.poll(() => bella.count(Item.Snowflake), { timeout: PATIENCE }).toBeLessThan(flakes);
  await player.tap('ActView249/autoBtn');
  await bella.agree(SnowmanMerge, Item.Snowflake);
  const left = bella.count(Item.Snowflake);
  await player.wait(3000);
  expect(bella.count(Item.Snowflake)).toBe(left);
});

// --- contests ---

it.each([
  ['an airship', ResourceRanking, Item.Coal, 'Actview23/btn_Touch'],
  ['a feast', ThanksgivingFeast, Item.RoastChicken, 'Actview1023/ColorBtn'],
])(
  'what is given to %s brings a place and a reward',
  { timeout: 5 * PATIENCE },
  async (_, code, thing, use) => {
    bella.own(item(thing, 420));
    await bella.open(code);
    const rankOf = () =>
      player.run(
        ([which, me]) => {
          const { ranks } = game.ActivityModule.Ins.getData(which) as {
            ranks: { rank: number; playerBaseInfo: { playerId: number } }[];
          };
          return ranks.find(({ playerBaseInfo }) => playerBaseInfo.playerId === me)?.rank;
        },
        [code, bella.served.id],
      );
    const honey = bella.count(Item.Honey);
    await player.tap(use, PATIENCE);
    await player.tap('actview88UseView/btn_buy');
    await bella.holds(thing, 419);
    await bella.watch();
    await bella.agree(code, Item.Honey, thing);
    expect(bella.count(Item.Honey)).toBeGreaterThan(honey);
    expect(await rankOf()).toBeGreaterThan(1);

    await player.tap(use);
    await player.tap('actview88UseView/maxBtn');
    await player.tap('actview88UseView/btn_buy');
    await bella.holds(thing, 0);
    await player.keep(`contest-${code}`);
    await bella.walkOut();
    await bella.agree(code, Item.Honey, thing, Item.SummonTicket);
    expect(await rankOf()).toBe(1);
    await bella.open(code);
    await player.find(use, PATIENCE);
  },
);

// --- festival food, and what grows by itself ---

it('moon cakes bring points, and points a reward', { timeout: 5 * PATIENCE }, async () => {
  bella.own(item(Item.MoonCake, 23));
  await bella.open(MoonCakeEating);
  // At the latest now there is a prize in one.
  Object.assign(bella.act<{ misses: number }>(MoonCakeEating).own, { misses: 19 });
  const tickets = bella.count(Item.SummonTicket);
  await player.tap('ActView18/ColorBtn', PATIENCE);
  await bella.holds(Item.MoonCake, 13);
  await player.keep('eating-prize');
  await player.tap('commonRewardView/open_crystal_btn', PATIENCE);
  await bella.holds(Item.MoonCake, 3);
  await bella.agree(MoonCakeEating, Item.MoonCake, Item.SummonTicket);
  expect(bella.count(Item.SummonTicket)).toBeGreaterThan(tickets);
  await bella.dismiss('CommonRewardView');
  const stars = bella.count(Item.WishStar);
  await player.tap('ActView18/btnNode');
  await bella.holds(Item.WishStar, stars + 5);
  await bella.takeReward();
  await bella.agree(MoonCakeEating, Item.WishStar);
});

it('an axe is bought, and what has grown is claimed', { timeout: 5 * PATIENCE }, async () => {
  bella.own(diamonds(100));
  await bella.open(CutDownTrees);
  await player.tap('ActView19/btn_buy', PATIENCE);
  await player.tap('commonTipsDialog/btn_confirm');
  await player.read('当前砍树间隔:60分钟');
  await player.tap('ActView19/btn_close');
  const act = bella.act<{ since: number }>(CutDownTrees);
  act.own.since -= 3 * 3600;
  await player.run((code) => game.ActivityModule.Ins.askForData(code), CutDownTrees);
  await player.run(() => game.UIMgr.Ins.open('ActMidAutumnEntrance', 0));
  await player.find('ActMidAutumnEntrance/gp_19_rewards', PATIENCE);
  await expect.poll(() => (bella.told(CutDownTrees) as { rewards: [] }).rewards.length).toBe(3);
  await bella.agree(CutDownTrees);
  await player.tap('ActMidAutumnEntrance/gp_19_rewards');
  await bella.takeReward();
  expect((bella.told(CutDownTrees) as { rewards: [] }).rewards).toEqual([]);
  await bella.agree(CutDownTrees, Item.Honey, Item.WishStar, Item.Iron, Item.SummonerFeather);
});
