import type { contest } from '#rules/activities/contest';
import type { Read } from '#rules/activities/reading';

export type RankRecord = Read<typeof contest.data>['ranks'][number];

/** Places above the player, and as many below him. */
const AROUND = 3;

export const playerOf = ({ playerBaseInfo }: RankRecord) =>
  playerBaseInfo as { readonly playerId?: number; readonly name?: string; readonly avatar?: string };

/**
 * The player's own place, and six others: three before him, the next one last, and three behind him, the next one first.
 * Without a place of his own he sees the first six.
 */
export function placesAround(ranks: readonly RankRecord[], me: number) {
  const sorted = ranks.toSorted((a, b) => a.rank - b.rank);
  const own = sorted.find((record) => playerOf(record).playerId === me);
  const others = sorted.filter((record) => record !== own);
  if (!own) return { own, places: others.slice(0, 2 * AROUND) };
  const ahead = others.filter(({ rank }) => rank < own.rank).slice(-AROUND);
  const behind = others.filter(({ rank }) => rank >= own.rank).slice(0, AROUND);
  const gap = Array.from({ length: AROUND - ahead.length }, () => undefined);
  return { own, places: [...gap, ...ahead, ...behind] };
}
