import type { Feature } from '#proxy/proto/CommonProto';
import { damageAt } from '#rules/boss/damage';
import { openingStage } from '#rules/growth/openings';
import { own as adventureOf } from '../adventure/state';
import { type Person, visitsOf } from '../people/index';
import { luckOf } from '../people/luck';

/** One fight differs from the next by so much. */
const LUCK = 0.25;

/** What neighbours have done to a boss after `from` and up to `to`: each time that they came they have fought once. */
export function neighboursBlows(person: Person, feature: Feature, from: number, to: number): number[] {
  const visits = visitsOf(person, from, to);
  const { record } = visits.length ? adventureOf(person) : { record: 0 };
  if (!record || record < openingStage(feature)) return [];
  return visits.map((dt) => {
    const luck = 1 + LUCK * (luckOf(person.role.id, 'boss', dt) - 0.5);
    return Math.round(damageAt(record) * luck);
  });
}
