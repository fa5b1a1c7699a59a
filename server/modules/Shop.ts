import { constNumber } from '#config/constants';
import { RefreshShopLO, ShopLO, ShopWorkLO, VipLO } from '#config/table/shops';
import * as ShopProto from '#proxy/proto/ShopProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { pickAny } from '#rules/draw/pick';
import { refreshFeature, shopLimit } from '#rules/growth/shops';
import { demand, ErrorCode } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { dayOf, renew } from '../game/days';
import { type Amount, amountsOf, give, take, times } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { seasonAt } from '../game/ladder/seasons';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { vipOf } from '../game/recharge/vipOf';
import { countDeed } from '../game/tasks/deeds';
import { DailyTries } from '../game/tries/DailyTries';

interface Slot {
  readonly id: number;
  readonly grid: number;
  /** Number bought since these goods came. */
  num: number;
}

/** A player's saved state of a shop. Times are in server seconds. */
const newShop = () => ({
  slots: [] as Slot[],
  /** Time of the last restocking; 0: never. */
  stockedDt: 0,
  /** When the goods were last refreshed for a watched advert. */
  watchedDt: 0,
  isAuto: false,
  autoIds: [] as number[],
  /** When the present goods were bought automatically; 0: not yet. */
  autoDt: 0,
  /** Season of the ladder, and purchases in this season by goods. */
  season: 0,
  inSeason: {} as Record<number, number>,
});
type Shop = ReturnType<typeof newShop>;

const own = part('Shop', () => ({ shops: {} as Record<number, Shop> }));

const refreshes = (type: number) =>
  new DailyTries(`Shop${type}`, () => ShopWorkLO.get(type)?.initFreeRefreshTimes ?? 0, {
    feature: refreshFeature(type),
    most: (player) => VipLO.get(vipOf(player))?.refreshShopTimes ?? Number.POSITIVE_INFINITY,
  });
const maxAdverts = (type: number) => ShopWorkLO.get(type)?.maxADRefreshTimes ?? 0;
const adverts = (type: number) => new DailyTries(`ShopAdverts${type}`, () => maxAdverts(type));

/**
 * Draws goods for each slot: random ones of those that the player has unlocked last, if possible not sold out. `bought`
 * contains earlier purchases that still count towards the limits.
 */
function newGoods(player: Player, type: number, bought: Readonly<Record<number, number>> = {}): Slot[] {
  const rows = RefreshShopLO.store.getValues().filter(({ shopType }) => shopType === type);
  if (!rows.length) {
    const allGoods = ShopLO.store.getValues().filter((goods) => goods.type === type);
    return allGoods.map(({ id }, place) => ({ id, grid: place + 1, num: 0 }));
  }
  const { section } = adventureOf(player);
  const open = rows.filter(({ showUnlock }) => !showUnlock || section > showUnlock);
  const grids = [...new Set(open.map(({ grid }) => grid))].sort((a, b) => a - b);
  return grids.map((grid) => {
    const candidates = open.filter((row) => row.grid === grid);
    const latest = Math.max(...candidates.map(({ showUnlock }) => showUnlock));
    const best = candidates.filter(({ showUnlock }) => showUnlock === latest);
    const left = best.filter(({ id }) => (bought[id] ?? 0) < shopLimit(id));
    const choice = left.length ? left : best;
    const { id } = pickAny(choice, player.world.random());
    return { id, grid, num: bought[id] ?? 0 };
  });
}

/** Whether limits hold for a season, as in the honour shop. In other shops they begin anew with new goods. */
const isSeasonal = (type: number) => type === ShopProto.ShopType.ShopTypeHonour;

/** Whether a refresh would bring nothing: the player has bought all goods of this season that the shop doesn't show. */
function isSoldOut(type: number, { slots, inSeason }: Shop): boolean {
  const isShown = (goods: number) => slots.some(({ id }) => id === goods);
  const others = ShopLO.store.getValues().filter((goods) => goods.type === type && !isShown(goods.id));
  return isSeasonal(type) && others.every(({ id }) => (inSeason[id] ?? 0) >= shopLimit(id));
}

function restock(player: Player, type: number, shop: Shop): void {
  const slots = newGoods(player, type, isSeasonal(type) ? shop.inSeason : undefined);
  Object.assign(shop, { slots, stockedDt: player.world.now, autoDt: 0 });
}

/** The shop with its current goods. Forgets the purchases of past seasons. */
function shopOf(player: Player, type: number): Shop {
  const { shops } = own(player);
  demand(ShopWorkLO.get(type) || ShopLO.store.getValues().some((goods) => goods.type === type));
  shops[type] ??= newShop();
  const shop = shops[type];
  renew(shop, 'season', seasonAt(player.world.now).number, { inSeason: {} });
  return shop;
}

/** The shop as the player opens it. Goods only change then, since the ones on the screen must stay for sale. */
function enter(player: Player, type: number): Shop {
  const shop = shopOf(player, type);
  const { now } = player.world;
  const isOld = dayOf(shop.stockedDt) < dayOf(now);
  if (isOld || shop.slots.some(({ id }) => !ShopLO.get(id))) restock(player, type, shop);
  else growPacks(player, type, shop);
  return shop;
}

/** Replaces packs by bigger ones that the player has unlocked since the last restocking. */
function growPacks(player: Player, type: number, shop: Shop): void {
  const openedAt = ({ id }: Slot) => RefreshShopLO.get(id)?.showUnlock ?? 0;
  const best = newGoods(player, type);
  shop.slots = shop.slots.map((slot) => {
    const other = best.find(({ grid }) => grid === slot.grid);
    return other && openedAt(other) > openedAt(slot) ? other : slot;
  });
}

const infoOf = (player: Player, type: number, shop: Shop): Plain<ShopProto.SShopInfo_Shop_S2C> => ({
  type,
  buyRecords: shop.slots.map((slot) => ({ ...slot })),
  count: refreshes(type).left(player),
  buyCount: refreshes(type).of(player).bought,
  // While nothing else is left, the client offers no advertisement, as if the player had used up all of today's.
  adRefreshTimes: isSoldOut(type, shop) ? maxAdverts(type) : adverts(type).of(player).used,
  adRefreshDt: shop.watchedDt,
  autoBuyInfo: { autoSwitch: shop.isAuto, autoBuyIds: shop.autoIds, autoBuyDt: shop.autoDt },
});

interface Purchase {
  readonly id: number;
  readonly num: number;
  readonly grid: number;
}

/** Buys all goods of a list, or none if one is refused. */
function buy(player: Player, type: number, shop: Shop, list: readonly Purchase[]) {
  const bought = new Map<Slot, number>();
  const [costs, rewards]: [Amount[], Amount[]] = [[], []];
  for (const { id, num, grid } of list) {
    const slot = shop.slots.find((slot) => slot.id === id && slot.grid === grid);
    const goods = ShopLO.get(id);
    demand(slot && goods && num >= 1);
    const total = (bought.get(slot) ?? 0) + num;
    demand(slot.num + total <= shopLimit(id));
    bought.set(slot, total);
    costs.push(...times(amountsOf(goods.costs), num));
    rewards.push(...times(amountsOf(goods.reward), num));
  }
  const clientCost = take(player, costs);
  for (const [slot, num] of bought) {
    // Purchases are only counted for goods with a limit.
    if (ShopLO.get(slot.id)?.limit?.[1]) {
      slot.num += num;
      shop.inSeason[slot.id] = slot.num;
    }
    countDeed(player, TaskDeed.ShopBuyTimes, num, type);
  }
  return { clientCost, clientReward: give(player, rewards) };
}

function mayBuyAutomatically(player: Player): void {
  demand(VipLO.get(vipOf(player))?.shopAutoBuy);
}

export default handlers(ShopProto, {
  GetShopInfo: (player, { type }) => ({ shopInfo: infoOf(player, type, enter(player, type)) }),

  BuyGoods(player, { type, id, num, grid }) {
    const shop = shopOf(player, type);
    const deal = buy(player, type, shop, [{ id, num, grid }]);
    return { ...deal, shopInfo: infoOf(player, type, shop) };
  },

  BuyGoodsBatch(player, { type, list }) {
    const shop = shopOf(player, type);
    // On the black market this is the automatic purchase, made once per restocking. Repeated requests buy nothing.
    const isDone = type === ShopProto.ShopType.ShopTypeRefresh && shop.autoDt > 0;
    const deal = buy(player, type, shop, isDone ? [] : [...list]);
    shop.autoDt = player.world.now;
    return { ...deal, shopInfo: infoOf(player, type, shop) };
  },

  RefreshGoods(player, { type }) {
    const shop = shopOf(player, type);
    demand(!isSoldOut(type, shop), ErrorCode.SoldOut);
    const tries = refreshes(type);
    const clientCost = tries.left(player) ? take(player, []) : tries.buy(player, 1);
    tries.use(player);
    restock(player, type, shop);
    countDeed(player, TaskDeed.MysticalShopRefreshTime, 1, type);
    return { clientCost, shopInfo: infoOf(player, type, shop) };
  },

  RefreshGoodsByAD(player, { type }) {
    const shop = shopOf(player, type);
    const { now } = player.world;
    demand(adverts(type).left(player) > 0);
    demand(now >= shop.watchedDt + constNumber('ADRefreshShopCD'));
    demand(!isSoldOut(type, shop), ErrorCode.SoldOut);
    adverts(type).use(player);
    shop.watchedDt = now;
    restock(player, type, shop);
    countDeed(player, TaskDeed.MysticalShopRefreshTime, 1, type);
    return { shopInfo: infoOf(player, type, shop) };
  },

  SetAutoBuyGoods(player, { type, autoBuyIds }) {
    mayBuyAutomatically(player);
    const shop = shopOf(player, type);
    shop.autoIds = [...new Set(autoBuyIds)].filter((id) => RefreshShopLO.get(id)?.shopType === type);
    return { shopInfo: infoOf(player, type, shop) };
  },

  SetAutoSwitch(player, { type, autoSwitch }) {
    mayBuyAutomatically(player);
    const shop = shopOf(player, type);
    shop.isAuto = autoSwitch;
    return { shopInfo: infoOf(player, type, shop) };
  },
});
