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
  /** Its id in the host's store. */
  readonly product_id: string;
  readonly product_name: string;
  readonly price: number;
  readonly price_sdk?: number;
  readonly price_name?: string;
  readonly price_show?: string;
  readonly price_currency_code?: string;
  /** Amount of diamonds that it brings, or of the first thing in `rewards`. */
  readonly diamond: number;
  /** Extra amount with each purchase. The market of diamonds has a bonus for the first purchase instead. */
  readonly give: number;
  /** Number of times that the player has bought it. */
  readonly buy_num: number;
  /** JSON text: [type, code, num] each. */
  readonly rewards: string;
  readonly module_id: number;
  readonly is_show: number;
  /** Position in the market; higher numbers come first. */
  readonly code_id: number;
  readonly action?: string;
  readonly isMonthCard?: boolean;
}

/** The thing that the goods bring, without its amount. */
export function thingOf({ rewards }: GoodsInfo): readonly [type: number, code: number] {
  const [first] = readJson<Triple[]>(rewards);
  return first ? [first[0], first[1]] : [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond];
}

/** Extra amount of the next purchase. The first purchase of diamonds is doubled. */
export function bonusOf({ module_id, buy_num, diamond, give }: GoodsInfo): number {
  if (module_id !== Market.Points) return give;
  return buy_num > 0 ? 0 : diamond;
}
