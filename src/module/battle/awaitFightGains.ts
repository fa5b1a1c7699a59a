import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { awaitGains } from '#module/net/lateGains';
import type { FightMode } from './fightMode';

/**
 * To be called when a mode's request for a fight or a chest has ended. If the answer was lost, the player sees what he
 * has won as soon as the stores have been reloaded. If the battle itself has arrived, its result shows that.
 */
export function awaitFightGains(mode: FightMode, failure: RequestFailure | undefined): void {
  if (!mode.isFighting) awaitGains(failure);
}
