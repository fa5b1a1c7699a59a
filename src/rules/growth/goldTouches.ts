import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { HangUpLO } from '#config/table/hangUp';
import { VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { pickWeighted } from '../draw/pick';
import { publicBuyCosts } from './shops';

/** Exchanges that each day brings for nothing. */
export const freeTouches = (): number => Number(ConstLO.get('TouchGoldHandFreeTimes')?.constValue) || 0;

/** Exchanges that may be bought on a day: a privilege. */
export const paidTouches = (vip: number): number => VipLO.get(vip)?.touchGoldBuyTimes ?? 0;

/** The least that one brings to a player who has come so far. */
export const goldOfTouch = (stage: number): number => HangUpLO.get(stage)?.baseGold ?? 0;

/** What the next so many cost together; nothing: they have no price. */
export function touchPrice(bought: number, count: number): Triple | undefined {
  const prices = publicBuyCosts(Feature.TouchGoldHand, bought, count);
  return prices[0] && [prices[0][0], prices[0][1], prices.reduce((sum, [, , num]) => sum + num, 0)];
}

/** By how much one can multiply what it brings, and the chance of that in percent. */
const luck = [
  [5, 2],
  [3, 8],
  [2, 20],
  [1, 70],
] as const;

/** `roll` goes from 0 to below 1. */
export const touchFactor = (roll: number): number => pickWeighted(luck, ([, chance]) => chance, roll)[0];
