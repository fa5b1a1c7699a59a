import type { Triple } from '#config/column/columns';
import { constNumber } from '#config/constants';
import { HangUpLO } from '#config/table/hangUp';
import { VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { pickWeighted } from '../draw/pick';
import { publicBuyCosts } from './shops';

/** Number of free gold exchanges a day. */
export const freeTouches = (): number => constNumber('TouchGoldHandFreeTimes');

/** Number of gold exchanges that can be bought a day; rises with the VIP level. */
export const paidTouches = (vip: number): number => VipLO.get(vip)?.touchGoldBuyTimes ?? 0;

/** Gold of one exchange at this stage of the adventure, before its factor. */
export const goldOfTouch = (stage: number): number => HangUpLO.get(stage)?.baseGold ?? 0;

/** Total price of the next `count` exchanges; undefined if they can't be bought. */
export function touchPrice(bought: number, count: number): Triple | undefined {
  const prices = publicBuyCosts(Feature.TouchGoldHand, bought, count);
  return prices[0] && [prices[0][0], prices[0][1], prices.reduce((sum, [, , num]) => sum + num, 0)];
}

/** Factors for the gold of an exchange, each with its chance in percent. */
const factors = [
  [5, 2],
  [3, 8],
  [2, 20],
  [1, 70],
] as const;

/** Picks the factor of an exchange. `roll` goes from 0 to below 1. */
export const touchFactor = (roll: number): number => pickWeighted(factors, ([, chance]) => chance, roll)[0];
