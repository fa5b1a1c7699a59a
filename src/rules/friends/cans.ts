import type { Triple } from '#config/column/columns';
import type { FriendCansLO } from '#config/table/friends';
import { readJson } from '#runtime/readJson';

/** So many cans may one hold, each of another level. */
export const MOST_CANS = 3;
/** Somebody's next can comes up so long after one has been opened. */
export const CAN_PAUSE = 3600;

/** How long the next can has to be held, after so many that were taken before. */
export function holdingTime(row: FriendCansLO | undefined, captures: number): number {
  const times = readJson(row?.openDts) ?? [];
  return times[captures] || times.at(-1) || 0;
}

/** What it costs to open a can so many seconds before its time. */
export function openingPrice(row: FriendCansLO | undefined, left: number): Triple {
  const [step = 1, [[type, code, price] = [0, 0, 0]] = []] = readJson(row?.quickCap) ?? [];
  return [type, code, price * Math.ceil(Math.max(0, left) / step)];
}
