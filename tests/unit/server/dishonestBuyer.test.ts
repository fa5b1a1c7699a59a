import { beforeEach, expect, it } from 'vitest';
import { VipUpgradeLO } from '#config/table/shops';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { sessionKeyOf } from '#server/accounts/sessionKeyOf';
import { activities, goodsOf } from '#server/game/activities/activity';
import { joinRun, turnOn } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { amountsOf, entityKinds, give, times } from '#server/game/entities';
import { rechargeOf } from '#server/game/recharge/shelf';
import { vipOf } from '#server/game/recharge/vipOf';
import { countDeed, setDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import { rechargeActions } from '#server/http/Recharge';
import server from '#server/modules/Activity';
import { diamonds, Item, item } from '#tables/game/codes';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const DAY = 86_400_000;
const [MONEY, DIAMOND] = diamonds(1);
let bella: TestPlayer;
let carol: TestPlayer;
let join: TestWorld['join'];
let service: ReturnType<typeof rechargeActions>;

beforeEach(async () => {
  const testWorld = await startTestWorld();
  const { world } = testWorld;
  join = testWorld.join;
  service = rechargeActions(world);
  [bella, carol] = [await join('bella'), await join('carol')];
  adventureOf(bella.player).record = 60;
  for (const code of [
    ActivityType.SmallGift,
    ActivityType.GroupBuying,
    ActivityType.DiamondGifts,
    ActivityType.ExchangeShop,
  ])
    turnOn(bella.player, code);
  await bella.ask(server, 'GetActivityList');
});

const count = () => entityKinds[MONEY as 1]?.count?.(bella.player, DIAMOND) ?? 0;
const ask = (action: string, values: object) => {
  const query = new Map(Object.entries(values).map(([name, value]) => [name, String(value)]));
  return service[action].answer(query, new URL('http://here')) as {
    msg?: string;
    data?: { order_id: string };
  };
};
/** Orders a gift as a client does, with `lies` in place of true values. Returns undefined if refused. */
const order = (code: number, gift: number, lies: object = {}) =>
  ask('getOrder', {
    player_id: bella.id,
    session_key: sessionKeyOf(bella.player.account),
    code: gift,
    product_id: goodsOf(code, gift),
    modulePayExt: JSON.stringify({ activityType: code }),
    ...lies,
  }).data?.order_id;
const pay = async (order_id = '') => (await ask('pay_link', { playerID: bella.id, order_id })).msg;

it('refuses orders that a client has no right to', async () => {
  const pack = [ActivityType.TimeLimitGift, 2] as const;
  const other = JSON.stringify({ activityType: ActivityType.DiamondGifts });
  for (const lies of [
    { modulePayExt: '' },
    { modulePayExt: other },
    { modulePayExt: JSON.stringify({ activityType: -1 }) },
    { player_id: carol.id },
    { session_key: sessionKeyOf(carol.player.account) },
    { product_id: goodsOf(ActivityType.TimeLimitGift, 1) },
    { product_id: 'constructor' },
  ]) {
    expect(order(...pack, lies), JSON.stringify(lies)).toBeUndefined();
  }
  expect(order(ActivityType.SmallGift, 7), 'its day is still to come').toBeUndefined();
  expect(order(...pack)).toBeDefined();
  adventureOf(bella.player).record = 39;
  expect(order(...pack), 'still locked').toBeUndefined();
});

it('takes no money for gifts that are over or sold out', async () => {
  const before = count();
  const orders = [1, 2].map(() => order(ActivityType.SmallGift, 1));
  expect(await Promise.all(orders.map(pay))).toEqual(['success', expect.not.stringMatching('success')]);
  expect(await Promise.all(orders.map(pay)), 'asked again').toEqual([
    'success',
    expect.not.stringMatching('success'),
  ]);
  expect(count()).toBe(before + 20);
  expect(rechargeOf(bella.player).payments).toBe(1);
  expect(order(ActivityType.SmallGift, 1)).toBeUndefined();

  // A gift that a new level triggers is sold once.
  await clock.advance(7 * DAY);
  await bella.ask(server, 'GetActivityList');
  await bella.ask(server, 'GetCommonActivityInfoList', { codes: [ActivityType.TriggerGifts] });
  setDeed(bella.player, TaskDeed.LevelUpTeam, 20);
  await bella.ask(server, 'GetCommonActivityInfoList', { codes: [ActivityType.TriggerGifts] });
  const grown = [1, 2].map(() => order(ActivityType.TriggerGifts, 1));
  expect(await Promise.all(grown.map(pay))).toEqual(['success', expect.not.stringMatching('success')]);

  // The client hasn't heard yet that the day is over.
  const end = joinRun(bella.player, ActivityType.SmallGift)?.end ?? 0;
  await clock.advance((end + 1) * 1000 - clock.now());
  expect(order(ActivityType.SmallGift, 2)).toBeUndefined();
});

it('an order from before midnight counts for its day, whenever it is paid', async () => {
  const pack = [ActivityType.TimeLimitGift, 2] as const;
  const orders = [1, 2].map(() => order(...pack));
  await clock.advance(3 * DAY);
  await bella.ask(server, 'GetActivityList');
  expect(await Promise.all(orders.map(pay))).toEqual(['success', 'sold out']);
  expect(await pay(order(...pack)), 'the pack of today').toBe('success');
  expect(order(...pack)).toBeUndefined();
});

it('a gift that is paid while the player is away is sold out before it arrives', async () => {
  const orders = [1, 2].map(() => order(ActivityType.SmallGift, 1));
  bella.leave();
  expect(await Promise.all(orders.map(pay))).toEqual(['success', 'sold out']);
  expect(order(ActivityType.SmallGift, 1)).toBeUndefined();
});

it('money paid while the player is away counts for an event that has begun meanwhile', async () => {
  await clock.advance(2 * DAY);
  const diamondPack = order(0, 0, { product_id: 1001, modulePayExt: '' });
  bella.leave();
  await clock.advance(DAY);
  expect(await pay(diamondPack)).toBe('success');
  bella = await join('bella');
  await clock.advance(1);
  const { info } = await bella.ask(server, 'GetCommonActivityInfo', {
    code: ActivityType.OpenServerRecharge,
  });
  expect(JSON.parse(info)).toMatchObject({ amount: 6 });
});

it('money paid during an absence counts for an event that ends before the player returns', async () => {
  await clock.advance(6 * DAY);
  await bella.ask(server, 'GetActivityList');
  const diamondPack = order(0, 0, { product_id: 1001, modulePayExt: '' });
  bella.leave();
  expect(await pay(diamondPack)).toBe('success');
  await clock.advance(DAY);
  bella = await join('bella');
  await clock.advance(1);
  const prizes = lettersOf(bella.player, bella.id).flatMap(({ amounts = [] }) => amounts);
  // Of the total payments of the first week: 6 yuan bring two tickets.
  expect(prizes).toContainEqual(item(Item.SummonTicket, 2));
});

it('a payment on the last of the paid days counts, although the player only returns after them', async () => {
  turnOn(bella.player, ActivityType.RechargeTargetDay);
  const end = joinRun(bella.player, ActivityType.RechargeTargetDay)?.end ?? 0;
  await clock.advance((end - 60) * 1000 - clock.now());
  const diamondPack = order(0, 0, { product_id: 1001, modulePayExt: '' });
  bella.leave();
  expect(await pay(diamondPack)).toBe('success');
  await clock.advance(DAY);
  bella = await join('bella');
  const { title } = activities.get(ActivityType.RechargeTargetDay)?.shows ?? {};
  const letters = lettersOf(bella.player, bella.id).filter(({ gaps }) => gaps.includes(title ?? ''));
  expect(letters).toHaveLength(1);
});

it('a pass that is paid during an absence brings its rewards, although its season has ended days before the return', async () => {
  const code = ActivityType.TrialBossOrder;
  const endOf = () => joinRun(bella.player, code)?.end ?? 0;
  while (!endOf()) await clock.advance(DAY);
  const end = endOf();
  await clock.advance(1000 * (end - 60) - clock.now());
  countDeed(bella.player, TaskDeed.TrialBossTimes, 10);
  const pass = order(code, 1);
  bella.leave();
  expect(await pay(pass)).toBe('success');
  await clock.advance(3 * DAY);
  bella = await join('bella');
  const tickets = () => entityKinds[item(1, 1)[0] as 1]?.count?.(bella.player, Item.SummonTicket) ?? 0;
  const before = tickets();
  await clock.advance(1);
  expect(tickets()).toBeGreaterThan(before);
});

it('a weekly pack that is ordered in one week and paid in the next one leaves the new packs for sale', async () => {
  const WEEKLY = 8006;
  const end = joinRun(bella.player, WEEKLY)?.end ?? 0;
  await clock.advance(1000 * (end - 5) - clock.now());
  const late = [1, 2, 3].map(() => order(WEEKLY, 2));
  await clock.advance(10_000);
  await bella.ask(server, 'GetActivityList');
  expect(await Promise.all(late.map(pay)), 'two a week').toEqual(['success', 'success', 'sold out']);
  expect(joinRun(bella.player, WEEKLY)?.bought(2)).toBe(0);
});

it('a payment during an absence counts for its own day of the paid days', async () => {
  const code = ActivityType.RechargeTargetDay;
  turnOn(bella.player, code);
  await bella.ask(server, 'GetActivityList');
  const orders = [1, 2].map(() => order(0, 0, { product_id: 1001, modulePayExt: '' }));
  bella.leave();
  expect(await pay(orders[0])).toBe('success');
  await clock.advance(DAY);
  bella = await join('bella');
  await clock.advance(1000);
  const days = async () => JSON.parse((await bella.ask(server, 'GetCommonActivityInfo', { code })).info).day;
  expect(await days()).toBe(1);
  expect(await pay(orders[1])).toBe('success');
  expect(await days()).toBe(2);
});

it('the lifetime card sends its diamonds from the payment on, although the player returns days later', async () => {
  const card = order(ActivityType.WholeLifeCard, 1);
  bella.leave();
  expect(await pay(card)).toBe('success');
  await clock.advance(3 * DAY);
  bella = await join('bella');
  await clock.advance(1000);
  await bella.ask(server, 'GetCommonActivityInfo', { code: ActivityType.WholeLifeCard });
  const [letter] = lettersOf(bella.player, bella.id).filter(
    ({ kind }) => kind === MailType.EMailTypeWholeLifeCardReward,
  );
  const { wholeLifeCardEmailRewards: daily } = VipUpgradeLO.get(vipOf(bella.player)) ?? {};
  expect(letter?.amounts).toEqual(times(amountsOf(daily), 4));
});

it('a gift that the game no longer has when the player returns is replaced by diamonds of its price', async () => {
  const gift = order(ActivityType.SmallGift, 1);
  const before = count();
  bella.leave();
  expect(await pay(gift)).toBe('success');
  Object.assign(rechargeOf(bella.player).orders[gift ?? ''], { goods: goodsOf(ActivityType.SmallGift, 99) });
  bella = await join('bella');
  await clock.advance(1);
  expect(count()).toBe(before + 10);
  expect(rechargeOf(bella.player)).toMatchObject({ orders: {}, money: 1 });
});

it('a gift that the game no longer has waits for it if its price is unknown, as with orders of older versions', async () => {
  const gift = order(ActivityType.SmallGift, 1) ?? '';
  bella.leave();
  expect(await pay(gift)).toBe('success');
  const { orders } = rechargeOf(bella.player);
  Object.assign(orders[gift], { goods: goodsOf(ActivityType.SmallGift, 99), price: undefined });
  bella = await join('bella');
  await clock.advance(1);
  expect(rechargeOf(bella.player).orders).toHaveProperty([gift]);
});

it('sells an offer that the purchases of other players have opened', async () => {
  await clock.advance(3 * DAY);
  const act = joinRun(bella.player, ActivityType.GroupBuying);
  await clock.advance(((act?.end ?? 0) - 60) * 1000 - clock.now());
  await bella.ask(server, 'GetActivityList');
  expect(order(ActivityType.GroupBuying, 3)).toBeDefined();
});

it('trades for whole numbers only, and gives no priced gift for free', async () => {
  give(bella.player, [diamonds(5000), item(Item.WishStar, 500)]);
  const before = count();
  const stars = () => entityKinds[item(Item.WishStar, 1)[0] as 1]?.count?.(bella.player, Item.WishStar);
  const [starsBefore] = [stars()];
  const trade = (code: number, args: string) =>
    bella.ask(server, 'DoCommonOperation', { code, jsonArgs: args });
  const claim = (code: number, args: string) =>
    bella.ask(server, 'GetCommonReward', { code, jsonArgs: args });
  for (const args of [
    ...['-1', '0.5', '1e300', '"x"', '{}', '11', '9007199254740993'].map((num) => `{"id":2,"num":${num}}`),
    ...['{"num":1}', '{"id":99,"num":1}', '{"id":"__proto__"}', '[]', 'null', '', '{'],
  ]) {
    for (const code of [ActivityType.ExchangeShop, ActivityType.GroupBuying])
      await expect(trade(code, args), `${code} ${args}`).rejects.toThrow();
  }
  for (const [code, args] of [
    [ActivityType.TimeLimitGift, '{"code":2}'],
    [ActivityType.TimeLimitGift, '{"code":-1}'],
    [ActivityType.SmallGift, ''],
    [ActivityType.DiamondGifts, '{"id":2}'],
    [ActivityType.MonthCard, ''],
  ] as const) {
    await expect(claim(code, args), `${code} ${args}`).rejects.toThrow();
  }
  expect([count(), stars()]).toEqual([before, starsBefore]);
});
