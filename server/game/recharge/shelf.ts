import { EntityType } from '#proxy/proto/CommonProto';
import { type GoodsInfo, Market } from '#rules/recharge/goods';
import type { Amount } from '../entities';
import { part } from '../part';
import type { Offer } from './offers';

/** What players get and pay for, and what they have bought. */
export const own = part('Recharge', () => ({
  /** By their ids, until they are delivered. */
  orders: {} as Record<string, { goods: number; isPaid: boolean; offer?: Offer }>,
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
  product_name: '点券',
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

type Goods = Omit<GoodsInfo, 'buy_num'>;

const all: Goods[] = [...diamonds, ...vouchers];

/** Goods of a feature. `module_id` is its number, or the market that shows them. */
export type ForSale = Pick<Goods, 'id' | 'product_name' | 'price' | 'module_id'> &
  Partial<Goods> & {
    /** Nothing for those that only give an activity's offers a price. */
    readonly content?: readonly Amount[];
  };

/** Puts more goods on sale: `sell({ id: 3001, product_name: '礼包', price: 30, module_id: 16, content: [...] });` */
export function sell({ content = [], ...goods }: ForSale): void {
  const [first] = content;
  all.push({
    product_id: `goods_${goods.id}`,
    diamond: first?.[2] ?? 0,
    give: 0,
    rewards: content.length ? JSON.stringify(content) : '',
    is_show: 1,
    code_id: 0,
    ...goods,
  });
}

/** Such goods bring nothing by themselves: they only give an activity's offer a price. */
export const isPriceOnly = (id: number): boolean =>
  all.some((goods) => goods.id === id && !goods.diamond && !goods.rewards);

/** All that is for sale, as a role sees it. */
export function goodsFor(owner: Parameters<typeof own>[0] | undefined): GoodsInfo[] {
  const bought = owner ? own(owner).bought : {};
  return all.map((goods) => ({ ...goods, buy_num: bought[goods.id] ?? 0 }));
}
