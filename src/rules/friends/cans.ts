import type { Triple } from '#config/column/columns';
import type { FriendCansLO } from '#config/table/friends';
import { readJson } from '#runtime/readJson';

/** Maximum number of cans that a player can hold, each of another level. */
export const MAX_CANS = 3;
/** Seconds until a player's next can appears after one has been opened. */
export const CAN_PAUSE = 3600;

/** Seconds for which the next can must be held after `captures` cans taken before. */
export function holdingTime(row: FriendCansLO | undefined, captures: number): number {
  const times = readJson(row?.openDts);
  return times[captures] || times.at(-1) || 0;
}

/** Price of opening a can `left` seconds early. */
export function openingPrice(row: FriendCansLO | undefined, left: number): Triple {
  const [step = 1, [[type, code, price] = [0, 0, 0]] = []] = readJson(row?.quickCap) ?? [];
  return [type, code, price * Math.ceil(Math.max(0, left) / step)];
}
