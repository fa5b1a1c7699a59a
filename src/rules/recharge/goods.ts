import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { readJson } from '#runtime/readJson';

/** The markets of the recharge screen. Goods of activities carry other numbers. */
export enum Market {
  Points = 1010,
  Vouchers = 1012,
}

/** Something that is sold for money, as the recharge service lists it. */
export interface GoodsInfo {
  readonly id: number;
  /** What the host's store calls it. */
  readonly product_id: string;
  readonly product_name: string;
  readonly price: number;
  readonly price_sdk?: number;
  readonly price_name?: string;
  readonly price_show?: string;
  readonly price_currency_code?: string;
  /** How many diamonds it brings, or of the first thing in `rewards`. */
  readonly diamond: number;
  /** So many more with each purchase, in markets other than that of the diamonds. */
  readonly give: number;
  /** How often the player has bought it. */
  readonly buy_num: number;
  /** JSON text: [type, code, num] each. */
  readonly rewards: string;
  readonly module_id: number;
  readonly is_show: number;
  /** Its place in the market, higher ones first. */
  readonly code_id: number;
  readonly action?: string;
  readonly isMonthCard?: boolean;
}

/** What the goods bring, without how many. */
export function thingOf({ rewards }: GoodsInfo): readonly [type: number, code: number] {
  const [first] = readJson<Triple[]>(rewards);
  return first ? [first[0], first[1]] : [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond];
}

/** What comes on top of the next purchase: the first diamonds come twice. */
export function bonusOf({ module_id, buy_num, diamond, give }: GoodsInfo): number {
  if (module_id !== Market.Points) return give;
  return buy_num > 0 ? 0 : diamond;
}
