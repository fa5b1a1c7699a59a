import { PublicBuyCostLO } from '#config/table/shops';
import type { Feature } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { diamonds } from './codes';
import { range } from './curves';

/** The prices in diamonds of a feature's first purchase on a day, of the second, and so on. */
export const priceRows = (feature: Feature, prices: readonly number[]) =>
  rows(
    PublicBuyCostLO,
    prices.map((price, place) => ({ type: feature, num: place + 1, costs: [diamonds(price)] })),
  );

/** Prices that rise with every second purchase, up to four times the first one. */
export const risingPrices = (first: number, count: number): number[] =>
  range(1, count).map((num) => first * Math.min(4, Math.ceil(num / 2)));
