import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { BagModule } from '#module/bag/BagModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import type { EEntityType_Common_Enum as Entity } from '#proxy/proto/CommonProto';
import { type SnowData, snowField } from '#rules/activities/snowField';
import type { Act } from '#server/game/activities/Act';
import { activities } from '#server/game/activities/activity';
import { actOf } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { type Amount, entityKinds, give } from '#server/game/entities';
import { diamonds, Item, item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: {
  ActivityModule: typeof ActivityModule;
  BagModule: typeof BagModule;
  UIMgr: typeof UIMgr;
};

const { SnowmanMerge, ResourceRanking, ThanksgivingFeast, MoonCakeEating, CutDownTrees } = Activity;
const contests = [ResourceRanking, ThanksgivingFeast];
let host: GameHost;
let player: Player;

beforeAll(async () => {
  const codes = [
    SnowmanMerge,
    ...contests,
    ...contests.map((code) => code + 2),
    MoonCakeEating,
    CutDownTrees,
  ];
  for (const code of codes) turnedOn.add(String(code));
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

const open = (code: number) => player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);
async function enter(code: number, ...things: Amount[]): Promise<void> {
  player = await host.join((newcomer) => {
    jumpTo(newcomer, 45, 1);
    give(newcomer, things);
  });
  await open(code);
}

const told = (code: number): unknown => {
  const act = actOf(host.served, code);
  return act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
};
const count = (code: Item) => entityKinds[3 as Entity]?.count?.(host.served, code) ?? 0;
const holds = (code: Item, num: number) => expect.poll(() => count(code), { timeout: PATIENCE }).toBe(num);

/** Client and server hold the same of the activity, and of these things: all was paid once. */
async function agree(code: number, ...things: Item[]): Promise<void> {
  const held = ([which, ...items]: number[]) => [
    game.ActivityModule.Ins.getData(which),
    items.map((thing) => game.BagModule.Ins.getItemNumByID(thing)),
  ];
  await expect
    .poll(() => player.run(held, [code, ...things]), { timeout: PATIENCE })
    .toEqual([told(code), things.map(count)]);
}
const isOpen = (name: string) => player.page.waitForFunction((view) => game.UIMgr.Ins.isOpen(view), name);
/** A reward has come: the player looks at it, and goes on. */
async function seeReward(): Promise<void> {
  await isOpen('CommonRewardView');
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
}
/** Nothing is being played any more. */
const shown = () =>
  expect
    .poll(async () => (await player.see('ActEntranceView/blockNode'))?.shown, { timeout: PATIENCE })
    .toBeFalsy();
const leave = () => player.tap('ActEntranceView/btn_close');

// --- the snow ---

const snow = () => snowField.data(told(SnowmanMerge)) as SnowData;
const [STEP_X, STEP_Y, MIDDLE] = [139, 105, [67, 56]];

/** The middle of a place, from 1, on the page. */
async function placeOf(place: number, columns: number): Promise<[number, number]> {
  const { x, y, width } = await player.find('ActView249/gp_snowMan', PATIENCE);
  const unit = width / (columns * STEP_X);
  const [column, row] = [(place - 1) % columns, Math.floor((place - 1) / columns)];
  return [x + (column * STEP_X + MIDDLE[0]) * unit, y + (row * STEP_Y + MIDDLE[1]) * unit];
}
const plant = async (place: number, columns: number) =>
  player.page.mouse.click(...(await placeOf(place, columns)));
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
  await enter(SnowmanMerge, item(Item.Snowflake, 10));
  for (let place = 1; place <= 8; place++) await plant(place, 4);
  await stand(8);
  await agree(SnowmanMerge, Item.Snowflake);
  // Nobody becomes one with an empty place.
  await drag(1, 16, 4);
  await player.read('相同等级的雪人才可合成');
  for (const [from, to] of [
    [2, 1],
    [4, 3],
    [6, 5],
    [8, 7],
    [3, 1],
    [7, 5],
    [5, 1],
  ]) {
    const { length } = snow().landInfo;
    await drag(from, to, 4, from === 6);
    await stand(length - 1);
    await agree(SnowmanMerge);
  }
  const tickets = count(Item.SummonTicket);
  await player.find('ActView249Reward/btn_get', PATIENCE);
  await player.keep('snow-reached');
  await player.tap('ActView249Reward/btn_get');
  await holds(Item.SummonTicket, tickets + 1);
  // He is becoming the reward: whoever leaves now has it all the same.
  await player.keep('snow-claimed');
  await leave();
  await agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  expect(snow()).toMatchObject({ placeLevel: 2, targeted: [1], landInfo: [] });
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
  await open(SnowmanMerge);
  await plant(20, 5);
  await stand(1);
  await agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  expect(player.errors).toEqual([]);
});

it('the snow field plays by itself, also out of sight, until it is stopped', {
  timeout: 5 * PATIENCE,
}, async () => {
  await enter(SnowmanMerge, item(Item.Snowflake, 40));
  await player.tap('ActView249/autoBtn', PATIENCE);
  await expect.poll(() => snow().maxLevel, { timeout: PATIENCE }).toBeGreaterThan(1);
  await player.keep('snow-auto');
  // The longest of all: pairs on their way.
  await leave();
  const { score } = snow();
  await expect.poll(() => snow().score, { timeout: PATIENCE }).toBeGreaterThan(score);
  await open(SnowmanMerge);
  await player.find('ActView249Reward/btn_get', PATIENCE);
  await player.tap('ActView249Reward/btn_get');
  await seeReward();
  await player.find('ActView249/newFieldName', PATIENCE);
  await player.keep('snow-new-field');
  await shown();
  await expect.poll(() => snow().placeLevel, { timeout: PATIENCE }).toBe(2);
  await agree(SnowmanMerge, Item.SummonTicket, Item.Snowflake);
  const flakes = count(Item.Snowflake);
  await player.tap('ActView249/autoBtn');
  await expect.poll(() => count(Item.Snowflake), { timeout: PATIENCE }).toBeLessThan(flakes);
  await player.tap('ActView249/autoBtn');
  await agree(SnowmanMerge, Item.Snowflake);
  const left = count(Item.Snowflake);
  await player.page.waitForTimeout(3000);
  expect(count(Item.Snowflake)).toBe(left);
  expect(player.errors).toEqual([]);
});

// --- contests ---

it.each([
  ['an airship', ResourceRanking, Item.Coal, 'Actview23/btn_Touch'],
  ['a feast', ThanksgivingFeast, Item.RoastChicken, 'Actview1023/ColorBtn'],
])(
  'what is given to %s brings a place and a reward',
  { timeout: 5 * PATIENCE },
  async (_, code, thing, use) => {
    await enter(code, item(thing, 420));
    const rankOf = () =>
      player.run(
        ([which, me]) => {
          const { ranks } = game.ActivityModule.Ins.getData(which) as {
            ranks: { rank: number; playerBaseInfo: { playerId: number } }[];
          };
          return ranks.find(({ playerBaseInfo }) => playerBaseInfo.playerId === me)?.rank;
        },
        [code, host.served.id],
      );
    const honey = count(Item.Honey);
    await player.tap(use, PATIENCE);
    await player.tap('actview88UseView/btn_buy');
    await holds(thing, 419);
    await shown();
    await agree(code, Item.Honey, thing);
    expect(count(Item.Honey)).toBeGreaterThan(honey);
    expect(await rankOf()).toBeGreaterThan(1);

    await player.tap(use);
    await player.tap('actview88UseView/maxBtn');
    await player.tap('actview88UseView/btn_buy');
    await holds(thing, 0);
    await player.keep(`contest-${code}`);
    await leave();
    await agree(code, Item.Honey, thing, Item.SummonTicket);
    expect(await rankOf()).toBe(1);
    await open(code);
    await player.find(use, PATIENCE);
    expect(player.errors).toEqual([]);
  },
);

// --- festival food, and what grows by itself ---

it('moon cakes bring points, and points a reward', { timeout: 5 * PATIENCE }, async () => {
  await enter(MoonCakeEating, item(Item.MoonCake, 23));
  // At the latest now there is a prize in one.
  Object.assign((actOf(host.served, MoonCakeEating) as Act<{ misses: number }>).own, { misses: 19 });
  const tickets = count(Item.SummonTicket);
  await player.tap('ActView18/ColorBtn', PATIENCE);
  await holds(Item.MoonCake, 13);
  await player.keep('eating-prize');
  await player.tap('commonRewardView/open_crystal_btn', PATIENCE);
  await holds(Item.MoonCake, 3);
  await agree(MoonCakeEating, Item.MoonCake, Item.SummonTicket);
  expect(count(Item.SummonTicket)).toBeGreaterThan(tickets);
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
  const stars = count(Item.WishStar);
  await player.tap('ActView18/btnNode');
  await holds(Item.WishStar, stars + 5);
  await seeReward();
  await agree(MoonCakeEating, Item.WishStar);
  expect(player.errors).toEqual([]);
});

it('an axe is bought, and what has grown is claimed', { timeout: 5 * PATIENCE }, async () => {
  await enter(CutDownTrees, diamonds(100));
  await player.tap('ActView19/btn_buy', PATIENCE);
  await player.tap('commonTipsDialog/btn_confirm');
  await player.read('当前砍树间隔:60分钟');
  await player.tap('ActView19/btn_close');
  const act = actOf(host.served, CutDownTrees) as Act<{ since: number }>;
  act.own.since -= 3 * 3600;
  await player.run((code) => game.ActivityModule.Ins.askForData(code), CutDownTrees);
  await player.run(() => game.UIMgr.Ins.open('ActMidAutumnEntrance', 0));
  await player.find('ActMidAutumnEntrance/gp_19_rewards', PATIENCE);
  await expect.poll(() => (told(CutDownTrees) as { rewards: [] }).rewards.length).toBe(3);
  await agree(CutDownTrees);
  await player.tap('ActMidAutumnEntrance/gp_19_rewards');
  await seeReward();
  expect((told(CutDownTrees) as { rewards: [] }).rewards).toEqual([]);
  await agree(CutDownTrees, Item.Honey, Item.WishStar, Item.Iron, Item.SummonerFeather);
  expect(player.errors).toEqual([]);
});
