/** The markets of the recharge screen. Goods of activities carry other numbers. */
export enum Market {
  Points = 1010,
  Vouchers = 1012,
}

/** Something that is sold for money, as the recharge service lists it. */
export interface GoodsInfo {
  id: number;
  /** What the host's store calls it. */
  product_id: string;
  product_name: string;
  price: number;
  price_sdk?: number;
  price_name?: string;
  price_show?: string;
  price_currency_code?: string;
  /** Diamonds that it brings. */
  diamond: number;
  give: number;
  /** How often the player has bought it. */
  buy_num: number;
  /** JSON text: [type, code, num] each. */
  rewards: string;
  module_id: number;
  is_show: number;
  /** Its place in the market, higher ones first. */
  code_id: number;
  action?: string;
  isMonthCard?: boolean;
}
