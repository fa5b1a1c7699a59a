import { ActivityType } from '#proxy/proto/ActivityProto';
import { correctFutureTimes, DAY, dayOf } from '../days';
import { part } from '../part';
import type { Act } from './Act';
import { activities } from './activity';
import { midnight } from './runs';

/** Of all activities together. */
const own = part('MilestoneGifts', () => ({ lastDt: 0 }));
const PAUSE = 3 * DAY;
/** One is over before the next one comes. */
export const OFFER_TIME = 2 * DAY;

/** These come by themselves, too, and have their days alone. */
const OTHERS = [ActivityType.NewRole, ActivityType.SmallGift, ActivityType.NoRechargeGift];

/**
 * Whether a gift for something that the player has just reached may be offered to him: one at a time, some days apart,
 * never on his first day, and never beside another offer of some days. What he reaches meanwhile brings none. Answering
 * yes begins the next pause.
 */
export function mayOfferNow({ player, now }: Act): boolean {
  const state = own(player);
  correctFutureTimes(state, now, 'lastDt');
  const born = midnight(player.role.createDt);
  const isAlone = [now, now + OFFER_TIME].every((at) =>
    OTHERS.every((code) => !activities.get(code)?.runs(at, born)),
  );
  if (!isAlone || dayOf(now) <= dayOf(player.role.createDt) || now - state.lastDt < PAUSE) return false;
  state.lastDt = now;
  return true;
}
