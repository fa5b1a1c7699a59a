import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { type GoodsInfo, Market } from '#rules/recharge/goods';
import { part } from '../part';

/** What players get and pay for, and what they have bought. */
export const own = part('Recharge', () => ({
  /** By their ids, until they are delivered. */
  orders: {} as Record<string, { goods: number; isPaid: boolean }>,
  /** Ids of the last ones that were delivered. */
  delivered: [] as string[],
  /** How often each of the goods was bought. */
  bought: {} as Record<number, number>,
  /** All that was ever paid, and how often. */
  money: 0,
  payments: 0,
}));

/** Diamonds for each unit of money. */
const RATE = 10;
const GOLD_VOUCHER = 34800001;

const diamonds = [6, 30, 68, 128, 198, 328, 648].map((price, place) => ({
  id: 1001 + place,
  product_id: `diamonds_${price * RATE}`,
  product_name: '钻石',
  price,
  diamond: price * RATE,
  give: 0,
  rewards: '',
  module_id: Market.Points,
  is_show: 1,
  code_id: place + 1,
}));

/** A voucher is worth a unit of money. Larger packs hold some more. */
const vouchers = [
  [30, 1],
  [68, 4],
  [128, 10],
  [328, 33],
  [648, 80],
].map(([price, give], place) => ({
  id: 2001 + place,
  product_id: `vouchers_${price}`,
  product_name: '金券',
  price,
  diamond: price,
  give,
  rewards: JSON.stringify([[EntityType.EEntityTypeItem, GOLD_VOUCHER, price]]),
  module_id: Market.Vouchers,
  is_show: 1,
  code_id: place + 1,
}));

const all: readonly Omit<GoodsInfo, 'buy_num'>[] = [...diamonds, ...vouchers];

/** All that is for sale, as a role sees it. */
export function goodsFor(owner: Parameters<typeof own>[0] | undefined): GoodsInfo[] {
  const bought = owner ? own(owner).bought : {};
  return all.map((goods) => ({ ...goods, buy_num: bought[goods.id] ?? 0 }));
}
