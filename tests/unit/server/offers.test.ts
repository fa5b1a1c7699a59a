import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import type { EntityType } from '#proxy/proto/CommonProto';
import { PushHangUpInfoP_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { MailType } from '#proxy/proto/MailProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { claimable, earn, POT_LIMIT } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { goodsOf } from '#server/game/activities/activity';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { privilegesOf } from '#server/game/player/privileges';
import { deliverGoods } from '#server/game/recharge/deliver';
import { isOfferOpen } from '#server/game/recharge/offers';
import { goodsFor } from '#server/game/recharge/shelf';
import { lettersOf } from '#server/game/world/index';
import server from '#server/modules/Activity';
import fortress from '#server/modules/DailyFortress';
import hangUp from '#server/modules/HangUpSystem';
import { readGame } from '#tables/check';
import { diamonds, gold, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';
import '#server/modules/Bag';
import '#server/modules/PlayerInfo';

const DAY = 86_400_000;
const HOUR = 3600;
const folder = mkdtempSync(join(tmpdir(), 'offers-'));
// Midday in the servers' zone.
clock.takeOver(Date.UTC(2026, 0, 5, 4));
const { join: enter, close } = createTestWorld(folder);
let bella: TestPlayer;

beforeAll(async () => {
  readGame(main, preload);
  bella = await enter('bella');
  adventureOf(bella.player).record = 100;
});
afterAll(async () => {
  await close();
  rmSync(folder, { recursive: true });
});

const countOf = ([type, code]: readonly [number, number, number]) =>
  entityKinds[type as EntityType]?.count?.(bella.player, code) ?? 0;
const infoOf = async (code: number) => {
  const { infos } = await bella.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
  return [...infos].map(({ info, err }) => (err ? err : JSON.parse(info)))[0];
};
const claim = (code: number, args?: object) =>
  bella.ask(server, 'GetCommonReward', { code, jsonArgs: args && JSON.stringify(args) });
const exchange = (code: number, args: object) =>
  bella.ask(server, 'DoCommonOperation', { code, jsonArgs: JSON.stringify(args) });
const mayBuy = (code: number, gift = 1) => isOfferOpen(bella.player, goodsOf(code, gift), { activity: code });
function buy(code: number, gift = 1): void {
  const goods = goodsFor(bella.player).find(({ id }) => id === goodsOf(code, gift));
  if (!goods) throw new Error('No such goods');
  deliverGoods(bella.player, goods, { activity: code });
}
const pot = async () => (await bella.ask(hangUp, 'GetHangUpInfo', {})).hangUpInfo?.hangUpLimit;

it('a card brings a gift on each of its days, a larger pot and more dreams', async () => {
  const tries = async () => (await bella.ask(fortress, 'GetDailyFortressInfo', {})).cTimes;
  const [room, dreams] = [(await pot()) ?? 0, (await tries()) ?? 0];
  await expect(claim(DREAM_CARD), 'it isn’t bought yet').rejects.toThrow();
  buy(DREAM_CARD);
  expect(mayBuy(DREAM_CARD), 'it is still valid').toBe(false);
  expect([await pot(), await tries()]).toEqual([room + HOUR, dreams + 2]);
  await claim(DREAM_CARD);
  await expect(claim(DREAM_CARD), 'once a day').rejects.toThrow();
  // Twelve hours after midday the second day begins.
  await clock.advance(DAY / 2);
  expect(await infoOf(DREAM_CARD)).toMatchObject({ giftDt: 0 });
  await claim(DREAM_CARD);
  await clock.advance(28 * DAY);
  await claim(DREAM_CARD);
  // The earnings of the card's last day are counted on the next day.
  await bella.ask(hangUp, 'GetHangUpRewards');
  const { coins, room: longer } = privilegesOf(bella.player);
  await clock.advance(DAY);
  const told = bella.pushes.findLast((push) => push instanceof PushHangUpInfoP_HangUpSystem_S2C);
  expect(told?.info?.hangUpLimit, 'the client is told when the card ends').toBe(room);
  const { hangUpInfo } = await bella.ask(hangUp, 'GetHangUpInfo');
  const [, GOLD] = gold(1);
  const earned = [...(hangUpInfo?.hangUpRewards ?? [])].find(({ code }) => code === GOLD);
  const promised = claimable(earn({}, 1, (POT_LIMIT + longer) / 60, coins)).find(([, code]) => code === GOLD);
  expect(Number(earned?.num) / Number(promised?.[2])).toBeCloseTo(1, 2);
  expect(await infoOf(DREAM_CARD), 'thirty days are over').toEqual({ buyDt: 0, giftDt: 0 });
  expect([await pot(), await tries(), mayBuy(DREAM_CARD)]).toEqual([room, dreams, true]);
});

it('a card that was paid twice lasts twice as long', async () => {
  buy(ActivityType.MonthCard1009);
  buy(ActivityType.MonthCard1009);
  await clock.advance(13 * DAY);
  await claim(ActivityType.MonthCard1009);
  await clock.advance(DAY);
  await expect(claim(ActivityType.MonthCard1009)).rejects.toThrow();
  const { kind, gaps } = lettersOf(bella.player, bella.player.id).at(-1) ?? {};
  expect([kind, gaps], 'the gifts of missed days come by mail, with the name of their card').toEqual([
    MailType.EMailTypeMonthCardReward,
    ['尊享周卡'],
  ]);
});

it('the lifetime card sends its diamonds by mail, once a day', async () => {
  const letters = () => lettersOf(bella.player, bella.player.id).length;
  buy(ActivityType.WholeLifeCard);
  const before = letters();
  await infoOf(ActivityType.WholeLifeCard);
  await infoOf(ActivityType.WholeLifeCard);
  expect(letters()).toBe(before + 1);
  expect(mayBuy(ActivityType.WholeLifeCard)).toBe(false);
});

it('a week card gives its first day also to a player who buys it later', async () => {
  turnedOn.add('WeekCard');
  await expect(claim(ActivityType.WeekCard, { day: 1 })).rejects.toThrow();
  buy(ActivityType.WeekCard);
  await claim(ActivityType.WeekCard, { day: 1 });
  await expect(claim(ActivityType.WeekCard, { day: 1 })).rejects.toThrow();
  expect(await infoOf(ActivityType.WeekCard)).toMatchObject({ isBuy: true, targeted: [1] });
});

it('free packs can be claimed once, and paid ones only be bought', async () => {
  await claim(ActivityType.TimeLimitGift, { code: 1 });
  await expect(claim(ActivityType.TimeLimitGift, { code: 1 })).rejects.toThrow();
  await expect(claim(ActivityType.TimeLimitGift, { code: 2 })).rejects.toThrow();
  buy(ActivityType.TimeLimitGift, 2);
  expect([mayBuy(ActivityType.TimeLimitGift, 2), mayBuy(ActivityType.TimeLimitGift, 3)]).toEqual([
    false,
    true,
  ]);
  await clock.advance(DAY);
  expect(await infoOf(ActivityType.TimeLimitGift), 'a new day').toEqual({ giftL: [] });
});

it('trades as often as an offer allows, and only for its price', async () => {
  turnedOn.add('ExchangeShop');
  const [star, ticket] = [item(Item.WishStar, 1), item(Item.SummonTicket, 1)];
  await expect(exchange(ActivityType.ExchangeShop, { id: 2, num: 2 }), 'too poor').rejects.toThrow();
  give(bella.player, [item(Item.WishStar, 500), diamonds(10)]);
  const [stars, tickets] = [countOf(star), countOf(ticket)];
  await exchange(ActivityType.ExchangeShop, { id: 2, num: 9 });
  await expect(exchange(ActivityType.ExchangeShop, { id: 2, num: 2 }), 'ten at most').rejects.toThrow();
  expect([countOf(star) - stars, countOf(ticket) - tickets]).toEqual([-9 * 12, 9]);
  await exchange(ActivityType.ExchangeShop, { id: 1, num: 1 });
  await expect(exchange(ActivityType.ExchangeShop, { id: 1, num: 1 }), 'free, but once').rejects.toThrow();
  give(bella.player, [item(Item.PandaPortrait, 1)]);
  await expect(
    exchange(ActivityType.ExchangeShop, { id: 5 }),
    'the portrait is already owned',
  ).rejects.toThrow();
  expect((await infoOf(ActivityType.ExchangeShop)).targeted).toContainEqual({ code: 5, times: 1 });
});
