import { LAST_NEIGHBOUR } from '../accounts/Accounts';

/** Of each player, however many there are. */
const LEAST = 10;

/**
 * Leaves about `most` of what players have done, in its order. Each has the same share of it, so that who does a lot
 * pushes out nobody else's; his own oldest goes. What is between neighbours alone goes, too.
 */
export function latestOfEach<T>(
  all: readonly T[],
  most: number,
  peopleIn: (each: T) => readonly number[],
): T[] {
  if (all.length <= most) return [...all];
  const playersIn = (each: T) => peopleIn(each).filter((id) => id > LAST_NEIGHBOUR);
  const counts = new Map(all.flatMap(playersIn).map((id) => [id, 0]));
  const share = Math.max(LEAST, most / counts.size);
  const isKept = (each: T) => {
    const players = playersIn(each);
    const isLate = players.some((id) => (counts.get(id) ?? 0) < share);
    for (const id of players) counts.set(id, (counts.get(id) ?? 0) + 1);
    return isLate;
  };
  return all.toReversed().filter(isKept).reverse();
}
