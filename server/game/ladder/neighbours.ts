import { QualifyingLevelLO } from '#config/table/ladder';
import { ladderLevel } from '#rules/ladder/strength';
import { own as adventureOf } from '../adventure/state';
import { DAY } from '../days';
import { habitsOf, lastStage, lastVisit } from '../people/lives';
import type { Person } from '../people/Person';
import { seasonAt } from './seasons';

/** Whoever has come so near to the last stage is a king. */
const NEAR = 5;

/** Where a neighbour stands on the ladder: as high as his strength leads, and kings collect stars as long as a season lasts. */
export function neighboursLevel({ role, world }: Person): number {
  const top = QualifyingLevelLO.store.length;
  const stage = adventureOf({ role }).record;
  if (stage <= lastStage() - NEAR) return Math.max(0, Math.min(top - 1, ladderLevel(stage)));
  const days = Math.max(0, lastVisit(role.id, world.now) - seasonAt(world.now).start) / DAY;
  return top + Math.floor(habitsOf(role.id).zeal * days);
}
