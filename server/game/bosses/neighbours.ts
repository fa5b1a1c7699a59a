import type { Feature } from '#proxy/proto/CommonProto';
import { damageAt } from '#rules/boss/damage';
import { openingStage } from '#rules/growth/openings';
import { adventureOf } from '../adventure/state';
import { type Person, visitsOf } from '../people/index';
import { luckOf } from '../people/luck';

/** Difference between the highest and the lowest damage, as a share of the average. */
const DAMAGE_SPREAD = 0.25;

/** Damage of a neighbour's fights with a boss after `from` and up to `to`. There is one fight a visit. */
export function neighboursBlows(person: Person, feature: Feature, from: number, to: number): number[] {
  const visits = visitsOf(person, from, to);
  const { record } = visits.length ? adventureOf(person) : { record: 0 };
  if (!record || record < openingStage(feature)) return [];
  return visits.map((dt) => {
    const luck = 1 + DAMAGE_SPREAD * (luckOf(person.role.id, 'boss', dt) - 0.5);
    return Math.round(damageAt(record) * luck);
  });
}
