import { QualifyingLevelLO } from '#config/table/ladder';
import { ladderLevel } from '#rules/ladder/strength';
import { adventureOf } from '../adventure/state';
import { DAY } from '../days';
import { habitsOf, lastStage, lastVisit } from '../people/lives';
import type { Person } from '../people/Person';
import { seasonAt } from './seasons';

/** Neighbours within this number of stages of the last one reach the ladder's top league, the kings. */
const KING_STAGES = 5;

/** A neighbour's level on the ladder, by strength. Kings gain further levels during a season. */
export function neighboursLevel(person: Person): number {
  const { role, world } = person;
  const top = QualifyingLevelLO.store.length;
  const stage = adventureOf(person).record;
  if (stage <= lastStage() - KING_STAGES) return Math.max(0, Math.min(top - 1, ladderLevel(stage)));
  const days = Math.max(0, lastVisit(role.id, world.now) - seasonAt(world.now).start) / DAY;
  return top + Math.floor(habitsOf(role.id).zeal * days);
}
