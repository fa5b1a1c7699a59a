import { QualifyingLevelLO } from '#config/table/ladder';
import { ladderLevel } from '#rules/ladder/strength';
import { DAY } from '../days';
import { habitsOf, lastStage } from '../people/lives';
import { seasonAt } from './seasons';

/** Where a neighbour stands on the ladder: as high as his strength leads, and the strongest collect stars from day to day. */
export function neighboursPlace(id: number, stage: number, now: number) {
  const top = QualifyingLevelLO.store.length;
  const days = Math.max(0, now - seasonAt(now).start) / DAY;
  const isKing = stage >= lastStage();
  const level = isKing ? top + Math.floor(habitsOf(id).zeal * days) : Math.min(top - 1, ladderLevel(stage));
  // Each season finds him there.
  return { level: Math.max(0, level), season: Number.MAX_SAFE_INTEGER };
}
