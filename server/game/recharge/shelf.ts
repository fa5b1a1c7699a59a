import { EntityType } from '#proxy/proto/CommonProto';
import { type GoodsInfo, Market } from '#rules/recharge/goods';
import type { Amount } from '../entities';
import { type Owner, part } from '../part';
import type { Offer } from './offers';

interface Order {
  goods: number;
  isPaid: boolean;
  /** What was paid. */
  price?: number;
  /** Server seconds of the payment. */
  paidDt?: number;
  offer?: Offer;
}

/** A player's orders and purchases. */
export const rechargeOf = part('Recharge', () => ({
  /** Undelivered orders by id. */
  orders: {} as Record<string, Order>,
  /** Ids of the last delivered orders. */
  delivered: [] as string[],
  /** Number of purchases by goods id. */
  bought: {} as Record<number, number>,
  /** Total money paid. */
  money: 0,
  /** Number of payments. */
  payments: 0,
  /** The last days on which the player has paid, also while away. */
  paidDays: [] as number[],
}));

/** Diamonds for each unit of money. */
export const DIAMOND_RATE = 10;
const GOLD_VOUCHER = 34800001;

const diamondPack = (price: number, place = 0) => ({
  id: 1001 + place,
  product_id: `diamonds_${price * DIAMOND_RATE}`,
  product_name: '点券',
  price,
  diamond: price * DIAMOND_RATE,
  give: 0,
  rewards: '',
  module_id: Market.Points,
  is_show: 1,
  code_id: place + 1,
});
const diamonds = [6, 30, 68, 128, 198, 328, 648].map(diamondPack);

/** Packs of vouchers: price and bonus. A voucher is worth one unit of money. */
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

const shelf: Goods[] = [...diamonds, ...vouchers];

/** Goods added by a feature. `module_id` is the feature's number, or the market that shows them. */
type ForSale = Pick<Goods, 'id' | 'product_name' | 'price' | 'module_id'> &
  Partial<Goods> & {
    /** Undefined for goods that are only a price for activities' offers. */
    readonly content?: readonly Amount[];
  };

/** Adds goods: `sell({ id: 3001, product_name: '礼包', price: 30, module_id: 16, content: [...] });` */
export function sell({ content = [], ...goods }: ForSale): void {
  const [first] = content;
  shelf.push({
    product_id: `goods_${goods.id}`,
    diamond: first?.[2] ?? 0,
    give: 0,
    rewards: content.length ? JSON.stringify(content) : '',
    is_show: 1,
    code_id: 0,
    ...goods,
  });
}

/** Whether goods have no content, and are only a price for activities' offers. */
export const isPriceOnly = (id: number): boolean =>
  shelf.some((goods) => goods.id === id && !goods.diamond && !goods.rewards);

/** All goods, with the number of the owner's purchases. */
export function goodsFor(owner: Owner | undefined): GoodsInfo[] {
  const bought = owner ? rechargeOf(owner).bought : {};
  return shelf.map((goods) => ({ ...goods, buy_num: bought[goods.id] ?? 0 }));
}

/** Diamonds of the same price, for paid goods that the game no longer has. */
export const replacementOf = ({ goods: id, price = 0 }: Order): GoodsInfo => ({
  ...diamondPack(price),
  id,
  module_id: 0,
  buy_num: 0,
});
