import { isNeighbour } from '../../accounts/Accounts';
import { DAY } from '../days';

/** Seconds for which fights and the like are recorded, as long as battles can be replayed. */
export const RECORD_LIFETIME = 7 * DAY;

/** The records that haven't expired. */
export const recentOf = <T extends { readonly dt: number }>(records: readonly T[], now: number): T[] =>
  records.filter(({ dt }) => dt > now - RECORD_LIFETIME);

/** Minimum number of records kept for each player. */
const MIN_RECORDS = 10;

/**
 * Shortens a list of records, the oldest first, to about `most`. Each player keeps the same number of the latest ones,
 * so that a busy player doesn't displace others' records. Those between neighbours alone are removed.
 */
export function latestOfEach<T>(
  records: readonly T[],
  most: number,
  peopleIn: (each: T) => readonly number[],
): T[] {
  if (records.length <= most) return [...records];
  const playersIn = (each: T) => peopleIn(each).filter((id) => !isNeighbour(id));
  const counts = new Map(records.flatMap(playersIn).map((id) => [id, 0]));
  const share = Math.max(MIN_RECORDS, most / counts.size);
  const isKept = (each: T) => {
    const players = playersIn(each);
    const isLate = players.some((id) => (counts.get(id) ?? 0) < share);
    for (const id of players) counts.set(id, (counts.get(id) ?? 0) + 1);
    return isLate;
  };
  return records.toReversed().filter(isKept).reverse();
}
