import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ShopWorkLO } from '#config/table/shops';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { type BuyGoodsR_Shop_S2C, type SBuyRecord_Shop_S2C, ShopType } from '#proxy/proto/ShopProto';
import { ErrorCode, errorTexts } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { seasonAt } from '#server/game/ladder/seasons';
import type { Player } from '#server/game/Player';
import shops from '#server/modules/Shop';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';

const DAY = 86400;
const market = { type: ShopType.ShopTypeRefresh };

beforeAll(() => {
  readGame(main, preload);
});

let player: Player;
let world: { now: number };
beforeEach(() => {
  world = Object.assign({ now: 20 * DAY }, { random: seededRandom(3), log() {} });
  player = { id: 1, role: { id: 1, createDt: 0, parts: {} }, world, push() {} } as unknown as Player;
});

const ask = (name: keyof typeof shops.inGame, request: object) =>
  shops.inGame[name]?.(player, request) as BuyGoodsR_Shop_S2C;
const slots = (type = market.type) => [...(ask('GetShopInfo', { type }).shopInfo?.buyRecords ?? [])];
const diamonds = () =>
  entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, Currency.EPropertyTypeDiamond) ?? 0;
const earn = (num: number) =>
  give(player, [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, num]]);
const names = (list: SBuyRecord_Shop_S2C[]) => list.map(({ id }) => id).join();

it('sells the goods of a slot up to their limit, and only for the whole price', () => {
  const { type } = { type: ShopType.ShopTypeHonour };
  const [{ id, grid }] = slots(type);
  const had = diamonds();
  earn(1000 - had);
  const reply = ask('BuyGoods', { type, id, grid, num: 2 });
  expect(reply.shopInfo?.buyRecords[0]).toMatchObject({ id, num: 2 });
  expect(diamonds()).toBe(800);
  for (const wrong of [
    { num: 4 },
    { num: 0 },
    { num: -1 },
    { num: 0.5 },
    { grid: grid + 1 },
    { id: id + 1 },
    { type: 99 },
  ]) {
    expect(() => ask('BuyGoods', { type, id, grid, num: 1, ...wrong }), JSON.stringify(wrong)).toThrow();
  }
  // Goods that are named twice in a list still have one limit.
  const list = [2, 2].map((num) => ({ id, grid, num }));
  expect(() => ask('BuyGoodsBatch', { type, list })).toThrow();
  expect(diamonds()).toBe(800);
});

it('new goods are free at first, then have a rising price, and come by themselves each day', () => {
  earn(10_000);
  const before = diamonds();
  const seen = new Set([names(slots())]);
  for (let i = 0; i < 3; i++) seen.add(names([...(ask('RefreshGoods', market).shopInfo?.buyRecords ?? [])]));
  expect(seen.size).toBeGreaterThan(2);
  expect(before - diamonds()).toBe(20);
  // The number of paid refreshes depends on the VIP level.
  for (let i = 0; i < 4; i++) ask('RefreshGoods', market);
  expect(() => ask('RefreshGoods', market)).toThrow();

  const stale = slots();
  world.now += 15 * 3600;
  expect(names(slots())).toBe(names(stale));
  world.now += DAY;
  expect(names(slots())).not.toBe(names(stale));
  const free = diamonds();
  ask('RefreshGoods', market);
  expect(diamonds()).toBe(free);
  expect(ask('GetShopInfo', market).shopInfo).toMatchObject({ buyCount: 0 });
  ask('RefreshGoodsByAD', market);
  expect(() => ask('RefreshGoodsByAD', market)).toThrow();
});

it('keeps the limits of the honour shop for a season of the ladder', () => {
  const type = ShopType.ShopTypeHonour;
  earn(10_000);
  const buyAll = (but = 0) => {
    const wanted = slots(type).filter(({ num, grid }) => num < 5 && grid !== but);
    for (const { id, grid, num } of wanted) ask('BuyGoods', { type, id, grid, num: 5 - num });
    return wanted.length;
  };
  world.now = seasonAt(1.8e9).start;
  const expectNoRefresh = () => {
    for (const refresh of ['RefreshGoods', 'RefreshGoodsByAD'] as const)
      expect(() => ask(refresh, { type })).toThrow(errorTexts[ErrorCode.SoldOut]);
  };
  // Two goods take turns in each slot.
  expect(buyAll()).toBe(6);
  world.now += DAY;
  expect(buyAll(1)).toBe(5);
  // The last one is on the shelf. A refresh would cost diamonds or an advertisement for nothing.
  expectNoRefresh();
  for (const left of [1, 0]) {
    expect(buyAll()).toBe(left);
    world.now += DAY;
  }
  expectNoRefresh();
  const usedAdverts = () => ask('GetShopInfo', { type }).shopInfo?.adRefreshTimes;
  expect(usedAdverts()).toBe(ShopWorkLO.get(type)?.maxADRefreshTimes);
  world.now += 11 * DAY;
  expect(usedAdverts()).toBe(0);
  expect(buyAll()).toBe(6);
});

it('offers larger packs at later stages', () => {
  const pack = () => slots().find(({ grid }) => grid === 1)?.id ?? 0;
  adventureOf(player).section = 15;
  const small = pack();
  adventureOf(player).section = 250;
  world.now += DAY;
  expect(pack()).toBeGreaterThan(small);
});

it('goods that were ticked for automatic purchase and are no longer sold lead to no purchase of others', () => {
  // The state was saved when these ids were horns and rivets.
  const ticked = Array.from({ length: 16 }, (_, place) => 1016 + place);
  const slot = { id: 1016, grid: 2, num: 0 };
  const saved = { slots: [slot], stockedDt: world.now, isAuto: true, autoIds: ticked, autoDt: 0 };
  player.role.parts.Shop = { shops: { [market.type]: { ...saved, day: 20, free: 2 } } };
  for (const section of [10, 60, 350]) {
    adventureOf(player).section = section;
    for (let day = 0; day < 10; day++, world.now += DAY) {
      const offered = slots().map(({ id }) => id);
      expect(offered.length).toBeGreaterThan(2);
      expect(offered.filter((id) => ticked.includes(id))).toEqual([]);
    }
  }
});

it('buys automatically once for each refresh, for players with the privilege', () => {
  expect(() => ask('SetAutoSwitch', { ...market, autoSwitch: true })).toThrow();
  give(player, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, 1_000_000]]);
  earn(10_000);
  const [{ id, grid }] = slots().slice(-1);
  ask('SetAutoBuyGoods', { ...market, autoBuyIds: [id, id, 1] });
  const { shopInfo } = ask('SetAutoSwitch', { ...market, autoSwitch: true });
  expect(shopInfo?.autoBuyInfo).toMatchObject({ autoSwitch: true, autoBuyIds: [id], autoBuyDt: 0 });
  const list = [{ id, grid, num: 1 }];
  expect(ask('BuyGoodsBatch', { ...market, list }).shopInfo?.autoBuyInfo?.autoBuyDt).toBe(world.now);
  const diamondsLeft = diamonds();
  // A second request for the same goods was sent before the first was answered.
  ask('BuyGoodsBatch', { ...market, list });
  expect(diamonds()).toBe(diamondsLeft);
  expect(ask('RefreshGoods', market).shopInfo?.autoBuyInfo?.autoBuyDt).toBe(0);
});
