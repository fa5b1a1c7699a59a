import { ActivityType } from '#proxy/proto/ActivityProto';
import { DAY, dayOf, midnight } from '../days';
import { part } from '../part';
import type { Act } from './Act';
import { activities } from './activity';

/** When the last offer was made, in all activities together. */
const stateOf = part('MilestoneGifts', () => ({ lastDt: 0 }));
/** Minimum time between the beginnings of two offers. */
const OFFER_INTERVAL = 3 * DAY;
/** Seconds for which an offer can be bought; shorter than the interval, so that offers don't overlap. */
export const OFFER_TIME = 2 * DAY;

/** Offers of some days with their own button. No other offer is made beside them. */
const EXCLUSIVE_OFFERS = [ActivityType.NewRole, ActivityType.SmallGift, ActivityType.NoRechargeGift];

/**
 * Whether a gift for something that the player has just reached may be offered: one at a time, some days apart, never
 * on the first day, and never beside an exclusive offer. Returning true starts the interval until the next offer.
 */
export function mayOfferNow({ player, now }: Act): boolean {
  const state = stateOf(player);
  const born = midnight(player.role.createDt);
  const isAlone = [now, now + OFFER_TIME].every((at) =>
    EXCLUSIVE_OFFERS.every((code) => !activities.get(code)?.runs(at, born)),
  );
  if (!isAlone || dayOf(now) <= dayOf(player.role.createDt) || now - state.lastDt < OFFER_INTERVAL)
    return false;
  state.lastDt = now;
  return true;
}
