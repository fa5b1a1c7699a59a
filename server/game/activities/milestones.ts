import { DAY, dayOf } from '../days';
import { part } from '../part';
import type { Act } from './Act';

/** Of all activities together. */
const own = part('MilestoneGifts', () => ({ lastDt: 0 }));
const PAUSE = 3 * DAY;
/** One is over before the next one comes. */
export const OFFER_TIME = 2 * DAY;

/**
 * Whether a gift for something that the player has just reached may be offered to him: one at a time, some days apart,
 * and never on his first day. What he reaches meanwhile brings none. Answering yes begins the next pause.
 */
export function mayOfferNow({ player, now }: Act): boolean {
  const state = own(player);
  if (dayOf(now) <= dayOf(player.role.createDt) || now - state.lastDt < PAUSE) return false;
  state.lastDt = now;
  return true;
}
