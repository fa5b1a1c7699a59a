import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { ActivityType, CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import type { EntityType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { loginDays } from '#rules/activities/loginDays';
import { clock } from '#runtime/Clock';
import { activity, goodsOf } from '#server/game/activities/activity';
import { broken } from '#server/game/activities/load';
import { always, newcomers } from '#server/game/activities/runs';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { deliverGoods } from '#server/game/recharge/deliver';
import { isOfferOpen } from '#server/game/recharge/offers';
import { goodsFor } from '#server/game/recharge/shelf';
import { countDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import server from '#server/modules/Activity';
import { diamonds, gold, Item, item } from '#tables/game/codes';
import { createTestWorld, type TestPlayer } from './testWorld';
import '#server/modules/Bag';
import '#server/modules/PlayerInfo';

const DAY = 86_400_000;
const folder = mkdtempSync(join(tmpdir(), 'activities-'));
// Midday in the servers' zone, a Monday.
clock.takeOver(Date.UTC(2026, 0, 5, 4));
const { join: enter, close } = createTestWorld(folder);
let bella: TestPlayer;

const vouchers = (num: number) => item(Item.Voucher, num);

const [MONEY, DIAMOND] = diamonds(1);
const diamondsOf = ({ player }: TestPlayer) =>
  entityKinds[MONEY as EntityType]?.count?.(player, DIAMOND) ?? 0;

/** Codes that no activity of the game has. */
const [LOGIN, SHOP] = [99_001, 99_002];

activity({
  code: LOGIN,
  shows: { title: '来就送', icon: 'star' },
  runs: newcomers(1, 2),
  rule: loginDays,
  config: [
    [1, 1, [diamonds(10)]],
    [2, 2, [diamonds(20)]],
  ],
  tell: (act) => ({ curDay: act.visits, targeted: act.takenOf([1, 2]) }),
});
activity({
  code: SHOP,
  shows: { title: '小店', icon: 'star' },
  runs: always,
  config: [],
  tell: (act) => ({ traded: act.taken(7), bought: act.bought(1), done: act.done(TaskDeed.ShopBuyTimes) }),
  operate: (_, args) => ({ id: 7, times: args.num('num', 1), costs: [vouchers(5)], gives: [gold(100)] }),
  sells: { 1: { yuan: 6, gives: [gold(6000)], most: 1 } },
});

beforeAll(async () => {
  bella = await enter('bella');
});
afterAll(async () => {
  await close();
  rmSync(folder, { recursive: true });
});

const infoOf = async (code: number) => {
  const { infos } = await bella.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
  return [...infos].map(({ info, err }) => (err ? err : JSON.parse(info)))[0];
};
const claim = (code: number, args = {}) =>
  bella.ask(server, 'GetCommonReward', { code, jsonArgs: JSON.stringify(args) });

it('loads every activity', () => {
  expect(broken).toEqual([]);
});

it('gives a ready reward once, and pushes the new data right after', async () => {
  expect(await infoOf(LOGIN)).toEqual({ curDay: 1, targeted: [] });
  const { clientReward } = await claim(LOGIN, { code: 1 });
  expect([...(clientReward?.money ?? [])]).toMatchObject([{ num: 10 }]);
  await clock.advance(10);
  expect(bella.pushes.at(-1)).toEqual(
    Object.assign(new CommonActivityInfoP_Activity_S2C(), {
      code: LOGIN,
      info: JSON.stringify({ curDay: 1, targeted: [1] }),
    }),
  );
  await expect(claim(LOGIN, { code: 1 })).rejects.toThrow();
  await expect(claim(LOGIN, { code: 2 }), 'tomorrow').rejects.toThrow();
});

it('takes the price of an operation, and refuses a player who cannot pay', async () => {
  const trade = () => bella.ask(server, 'DoCommonOperation', { code: SHOP, jsonArgs: '{"num": 2}' });
  give(bella.player, [vouchers(7)]);
  await trade();
  await expect(trade()).rejects.toThrow();
  expect(await infoOf(SHOP)).toMatchObject({ traded: 2 });
});

it('sells a gift up to its limit, and delivers its contents', async () => {
  const goods = goodsFor(bella.player).find(({ id }) => id === goodsOf(SHOP, 1));
  const offer = { activity: SHOP };
  expect(isOfferOpen(bella.player, goodsOf(SHOP, 1), offer)).toBe(true);
  expect(isOfferOpen(bella.player, goodsOf(SHOP, 2), offer), 'no such gift').toBe(false);
  if (goods) deliverGoods(bella.player, goods, offer);
  expect(await infoOf(SHOP)).toMatchObject({ bought: 1 });
  expect(isOfferOpen(bella.player, goodsOf(SHOP, 1), offer), 'sold out').toBe(false);
  // An order from before the gift was sold out is still paid, in diamonds.
  const before = diamondsOf(bella);
  if (goods) deliverGoods(bella.player, goods, offer);
  expect(diamondsOf(bella)).toBe(before + 60);
});

it('buying a pass unlocks its second rewards and the purchase of levels', async () => {
  const code = ActivityType.ModuleWarOrder;
  turnedOn.add('ModuleWarOrder');
  adventureOf(bella.player).record = 100;
  const act = (name: 'GetCommonReward' | 'DoCommonOperation', args: object) =>
    bella.ask(server, name, { code, jsonArgs: JSON.stringify({ orderCode: 1, ...args }) });
  expect(await infoOf(code)).toMatchObject({ level: 1, isPurchase: false, targeted: [] });
  await act('GetCommonReward', { level: 0 });
  await expect(act('DoCommonOperation', { num: 1 }), 'levels are for those who have paid').rejects.toThrow();
  const goods = goodsFor(bella.player).find(({ id }) => id === goodsOf(code, 1));
  if (goods) deliverGoods(bella.player, goods, { activity: code });
  countDeed(bella.player, TaskDeed.ArenaChallengeTimes, 6);
  const free = { isFreeTarget: true, isBuyTarget: false };
  expect(await infoOf(code)).toMatchObject({
    level: 5,
    exp: 20,
    isPurchase: true,
    targeted: [{ level: 1, ...free }],
  });
  await act('GetCommonReward', { level: 0 });
  const { targeted } = await infoOf(code);
  expect(targeted).toHaveLength(3);
  expect(targeted[0]).toEqual({ level: 1, isFreeTarget: true, isBuyTarget: true });
  await expect(act('GetCommonReward', { level: 0 }), 'each gift once').rejects.toThrow();
  turnedOn.clear();
});

it('counts deeds from the start of an activity, and pushes the new counts', async () => {
  await infoOf(SHOP);
  await clock.advance(1000);
  bella.pushes.length = 0;
  countDeed(bella.player, TaskDeed.ShopBuyTimes, 3);
  await clock.advance(1000);
  expect(bella.pushes).toMatchObject([{ code: SHOP, info: expect.stringContaining('"done":3') }]);
});

it('sends rewards that were ready but not claimed by mail', async () => {
  await clock.advance(DAY);
  expect(await infoOf(LOGIN)).toEqual({ curDay: 2, targeted: [1] });
  await clock.advance(DAY);
  expect(await infoOf(LOGIN)).toBeTypeOf('number');
  const kind = MailType.EMailTypeActivityExpiredItemReturn;
  const letters = lettersOf(bella.player, bella.id).filter((letter) => letter.kind === kind);
  expect(letters).toMatchObject([{ amounts: [diamonds(20)] }]);
});

it('runs an activity that was turned on by its name', async () => {
  const codes = async () =>
    [...(await bella.ask(server, 'GetActivityList')).activities].map(({ code }) => code);
  expect(await codes()).not.toContain(ActivityType.DailyLogin);
  turnedOn.add('DailyLogin');
  expect(await codes()).toContain(ActivityType.DailyLogin);
  turnedOn.clear();
});
