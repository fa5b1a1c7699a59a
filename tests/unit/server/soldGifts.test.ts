import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { RuneLO } from '#config/table/gear';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { claimable, earn } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { goodsOf } from '#server/game/activities/activity';
import { activitiesOf, turnOn } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { RUNE, stackOf } from '#server/game/gear/runes';
import { deliverGoods, deliverOrders } from '#server/game/recharge/deliver';
import { isOfferOpen } from '#server/game/recharge/offers';
import { goodsFor, rechargeOf } from '#server/game/recharge/shelf';
import { vipOf } from '#server/game/recharge/vipOf';
import { setDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import server from '#server/modules/Activity';
import hangUp from '#server/modules/HangUpSystem';
import { readGame } from '#tables/check';
import { diamonds, gold, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';
import '#server/modules/Bag';
import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import '#server/modules/Rune';

const DAY = 86_400_000;
const TICKET = item(Item.SummonTicket, 1);
const folder = mkdtempSync(join(tmpdir(), 'gifts-'));
// Midday in the servers' zone, a Monday.
clock.takeOver(Date.UTC(2026, 0, 5, 4));
const { join: enter, close } = createTestWorld(folder);
let accounts = 0;
let bella: TestPlayer;

beforeAll(() => {
  readGame(main, preload);
});
beforeEach(async () => {
  bella = await enter(`bella${++accounts}`);
  adventureOf(bella.player).record = 20;
});
afterAll(async () => {
  await close();
  rmSync(folder, { recursive: true });
});

const dataOf = async (code: number) => {
  const { infos } = await bella.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
  return [...infos].map(({ info, err }) => (err ? undefined : JSON.parse(info)))[0];
};
const operate = (code: number, args: object) =>
  bella.ask(server, 'DoCommonOperation', { code, jsonArgs: JSON.stringify(args) });
const maySell = (code: number, gift: number) =>
  isOfferOpen(bella.player, goodsOf(code, gift), { activity: code });
function pay(code: number, gift: number): void {
  const goods = goodsFor(bella.player).find(({ id }) => id === goodsOf(code, gift));
  if (goods) deliverGoods(bella.player, goods, { activity: code });
}
/** Amounts in the letter that came at the end of the activity with this title. */
const leftOf = (title: string) =>
  lettersOf(bella.player, bella.id).find(({ gaps }) => gaps?.includes(title))?.amounts;
/** Lets days pass, and requests the activities as at the next login. */
async function wait(days: number): Promise<void> {
  await clock.advance(days * DAY);
  await bella.ask(server, 'GetActivityList');
}

it('offers a gift for a milestone, but none in the first week and never two within three days', async () => {
  const growth = async () => JSON.parse((await dataOf(ActivityType.TriggerGifts)).gifts);
  const stages = async () => Object.keys((await dataOf(ActivityType.PassGift)).timeLimit);
  setDeed(bella.player, TaskDeed.LevelUpTeam, 10);
  setDeed(bella.player, TaskDeed.HangUpSystemSection, 30);
  expect([await growth(), await stages()]).toEqual([[], []]);

  await wait(1);
  setDeed(bella.player, TaskDeed.LevelUpTeam, 15);
  expect(await growth(), "the traveller's packs have these days").toEqual([]);

  await wait(6);
  expect(await growth(), 'what was reached before').toEqual([]);
  setDeed(bella.player, TaskDeed.LevelUpTeam, 20);
  expect(await growth()).toMatchObject([{ code: 1, triggerKey: 20, buyDt: 0 }]);
  setDeed(bella.player, TaskDeed.HangUpSystemSection, 50);
  expect(await stages()).toEqual([]);
  expect([1, 2].map((gift) => maySell(ActivityType.TriggerGifts, gift))).toEqual([true, false]);
  pay(ActivityType.TriggerGifts, 1);
  expect(await growth()).toMatchObject([{ buyDt: expect.any(Number) }]);
  expect(maySell(ActivityType.TriggerGifts, 1)).toBe(false);

  await wait(3);
  setDeed(bella.player, TaskDeed.HangUpSystemSection, 70);
  expect(await stages()).toEqual(['3']);
  expect(maySell(ActivityType.PassGift, 3)).toBe(true);
  await wait(2.1);
  expect(maySell(ActivityType.PassGift, 3), 'its time is over').toBe(false);

  // Two weeks of play also trigger a gift, as soon as no other offer is running.
  for (let day = 0; day < 14 && !(await stages()).includes('61'); day++) await wait(1);
  expect(maySell(ActivityType.PassGift, 61)).toBe(true);
});

it('sells the first pack once, and mails its remaining days when the activity ends', async () => {
  await wait(1);
  await dataOf(ActivityType.Newfirstrecharge);
  expect(maySell(ActivityType.Newfirstrecharge, 1)).toBe(true);
  await wait(19.1);
  pay(ActivityType.Newfirstrecharge, 1);
  expect(maySell(ActivityType.Newfirstrecharge, 1)).toBe(false);
  await clock.advance(2000);
  const claim = (day: number) =>
    bella.ask(server, 'GetCommonReward', { code: ActivityType.Newfirstrecharge, jsonArgs: `{"day":${day}}` });
  await claim(1);
  await expect(claim(2), 'tomorrow').rejects.toThrow();
  await wait(2);
  expect(leftOf('首充超值礼')).toEqual(expect.arrayContaining([diamonds(180)]));
});

it('delivers the whole first pack at once if it was ordered in time and paid after the end', async () => {
  const tickets = () => entityKinds[TICKET[0] as 1]?.count?.(bella.player, TICKET[1]) ?? 0;
  await wait(20);
  expect(maySell(ActivityType.Newfirstrecharge, 1)).toBe(true);
  await clock.advance(DAY);
  const before = tickets();
  pay(ActivityType.Newfirstrecharge, 1);
  expect(tickets()).toBe(before + 10);
});

it('earning time that was paid before an absence counts for it, though payments also raise the VIP level', async () => {
  await wait(9);
  const state = adventureOf(bella.player);
  state.record = 60;
  for (const [code, hours] of [
    [ActivityType.HangUpGain, 14],
    [ActivityType.WholeLifeCard, 16],
    [ActivityType.MonthCard, 18],
  ]) {
    await bella.ask(hangUp, 'GetHangUpRewards');
    const offer = { activity: code, dt: bella.player.world.now };
    const { orders } = rechargeOf(bella.player);
    orders.diamonds = { goods: 1001, isPaid: true };
    orders.time = { goods: goodsOf(code, 1), isPaid: true, offer };
    await clock.advance(DAY);
    const vip = vipOf(bella.player);
    deliverOrders(bella.player);
    expect(vipOf(bella.player)).toBeGreaterThan(vip);
    const { hangUpInfo } = await bella.ask(hangUp, 'GetHangUpInfo');
    const honey = [...(hangUpInfo?.hangUpRewards ?? [])].find((one) => one.code === Item.Honey)?.num;
    const full = claimable(earn({}, state.section, hours * 60));
    expect(honey).toBe(full.find(([, one]) => one === Item.Honey)?.[2]);
  }
});

it('sells the deals of a week one after the other, each from its day on', async () => {
  turnOn(bella.player, ActivityType.SmallGift);
  await dataOf(ActivityType.SmallGift);
  const { start } = activitiesOf(bella.player).acts[ActivityType.SmallGift];
  const day = Math.floor((clock.now() / 1000 - start) / 86_400) + 1;
  expect([1, 2].map((gift) => maySell(ActivityType.SmallGift, gift))).toEqual([true, false]);
  for (let gift = 1; gift <= Math.min(day, 7); gift++) pay(ActivityType.SmallGift, gift);
  expect(maySell(ActivityType.SmallGift, day + 1)).toBe(false);
});

it('a group purchase takes the present price, and refunds the difference to the final one', async () => {
  turnOn(bella.player, ActivityType.GroupBuying);
  give(bella.player, [diamonds(1000)]);
  const count = () => entityKinds[diamonds(1)[0] as 1]?.count?.(bella.player, diamonds(1)[1]) ?? 0;
  await dataOf(ActivityType.GroupBuying);
  const before = count();
  await operate(ActivityType.GroupBuying, { oper: 1, code: 1 });
  const paid = before - count();
  expect(paid).toBeGreaterThan(180);
  await expect(operate(ActivityType.GroupBuying, { oper: 2, code: 3 }), 'for money only').rejects.toThrow();
  await wait(28);
  expect(leftOf('热闹拼团')).toEqual([diamonds(paid - 180)]);
});

it('the live shop has two free refreshes a day, takes a gift for others, and sells only the goods that it shows', async () => {
  const code = ActivityType.LiveRefreshShop;
  turnOn(bella.player, code);
  give(bella.player, [diamonds(5000), gold(500_000)]);
  const free = async () => operate(code, { oper: 2, refreshId: (await dataOf(code)).refreshId });
  expect(await dataOf(code)).toMatchObject({ refreshTimes: 2, refreshId: 0 });
  await free();
  await free();
  await expect(free()).rejects.toThrow();
  await expect(operate(code, { oper: 2, refreshId: 5, costType: 2 }), 'no rocket').rejects.toThrow();
  await operate(code, { oper: 2, refreshId: 1, costType: 1 });
  const { buyRecords } = await dataOf(code);
  await operate(code, { oper: 1, grid: buyRecords[1].grid });
  expect((await dataOf(code)).buyRecords[1]).toEqual({ ...buyRecords[1], num: 1 });
  await expect(operate(code, { oper: 1, grid: 9 })).rejects.toThrow();
  await wait(1);
  await free();
  await free();
});

it('swaps a rune that no hero wears for another of its level only', async () => {
  turnOn(bella.player, ActivityType.Replacement);
  const [rune, ...others] = RuneLO.store.getValues();
  const match = others.find(({ level }) => level === rune.level)?.code ?? 0;
  const better = others.find(({ level }) => level > rune.level)?.code ?? 0;
  give(bella.player, [[RUNE, rune.code, 1], gold(200_000), diamonds(500)]);
  const swap = (code: number) =>
    operate(ActivityType.Replacement, {
      type: 10,
      replacementInfo: [{ uuid: stackOf(bella.player, rune.code), code }],
    });
  await expect(swap(better)).rejects.toThrow();
  await expect(swap(rune.code)).rejects.toThrow();
  await swap(match);
  await expect(swap(match), 'already swapped').rejects.toThrow();
  const held = (code: number) => entityKinds[RUNE]?.count?.(bella.player, code);
  expect([held(rune.code), held(match)]).toEqual([0, 1]);
});
