import type { contest } from '#rules/activities/contest';
import type { Read } from '#rules/activities/reading';

export type RankRecord = Read<typeof contest.data>['ranks'][number];

/** Number of opponents shown ahead of the player, and behind. */
const OPPONENTS_PER_SIDE = 3;

export const playerOf = ({ playerBaseInfo }: RankRecord) =>
  playerBaseInfo as { readonly playerId?: number; readonly name?: string; readonly avatar?: string };

/**
 * Returns the player's own record and six opponents: three ahead of the player, the next one last, then three behind,
 * the next one first. Without a record of the player, the opponents are the first six.
 */
export function placesAround(ranks: readonly RankRecord[], me: number) {
  const sorted = ranks.toSorted((a, b) => a.rank - b.rank);
  const ownRecord = sorted.find((record) => playerOf(record).playerId === me);
  const others = sorted.filter((record) => record !== ownRecord);
  if (!ownRecord) return { ownRecord, places: others.slice(0, 2 * OPPONENTS_PER_SIDE) };
  const ahead = others.filter(({ rank }) => rank < ownRecord.rank).slice(-OPPONENTS_PER_SIDE);
  const behind = others.filter(({ rank }) => rank >= ownRecord.rank).slice(0, OPPONENTS_PER_SIDE);
  const emptyPlaces = Array.from({ length: OPPONENTS_PER_SIDE - ahead.length }, () => undefined);
  return { ownRecord, places: [...emptyPlaces, ...ahead, ...behind] };
}
