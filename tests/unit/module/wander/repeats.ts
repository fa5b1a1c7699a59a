import { vi } from 'vitest';
import type { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import type { TestPlayer } from '../../server/testWorld';

/** What the replies of many requests contain. */
interface Trade {
  clientReward?: SClientReward_GameDef_S2C;
  clientCost?: SClientCost_GameDef_S2C;
}

/** Text of the amounts in a reward or cost; empty if there are none. */
const textOf = (lists: object = {}): string =>
  Object.values(lists).some(({ length }) => length) ? JSON.stringify(lists) : '';

/**
 * Whether the server gives the same reward again when the request is repeated, for no cost and none of the day's tries.
 * The repetition works on a copy of the player's data.
 */
export async function paysTwice(
  { player: { role }, pushes }: TestPlayer,
  first: Trade,
  repeat: () => Promise<Trade>,
): Promise<boolean> {
  const reward = textOf(first.clientReward);
  if (!reward || textOf(first.clientCost)) return false;
  const [{ parts }, { length }] = [role, pushes];
  role.parts = structuredClone(parts);
  // Drops what the repetition would do later: the next battle would be offered twice, and the server wouldn't know it.
  const later = vi.spyOn(clock, 'after').mockReturnValue(0);
  try {
    const second = await repeat();
    const isFree =
      !textOf(second.clientCost) && JSON.stringify(role.parts.Tries) === JSON.stringify(parts.Tries);
    return isFree && textOf(second.clientReward) === reward;
  } catch {
    return false;
  } finally {
    later.mockRestore();
    role.parts = parts;
    pushes.length = length;
  }
}
