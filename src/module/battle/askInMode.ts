import type { Ending, RequestGate } from '#extension/socket/RequestGate';
import { awaitGains } from '#module/net/lateGains';
import type { FightMode } from './fightMode';

/**
 * Sends a mode's request, such as for a fight or a chest, unless one is pending. If the answer gets lost, the player sees
 * what he has won as soon as the stores have been reloaded. If the battle itself has arrived, its result shows that.
 */
export function askInMode(
  mode: FightMode,
  gate: RequestGate,
  send: (args: unknown[]) => void,
  end?: Ending,
): void {
  gate.ask(send, (failure) => {
    if (!mode.isFighting) awaitGains(failure);
    end?.(failure);
  });
}
