import { isMixed } from '../growth/teams';
import { lendersOf } from '../maze/team';
import { GUARDS, IN_FRONT } from './waves';

interface Candidate {
  readonly uuid: string;
  readonly code: number;
  readonly level: number;
  /** His place in the main team; 0: none. */
  readonly pos: number;
}

/** Who stands where, from 1; the first places fight. */
export type Formation = readonly (readonly [place: number, uuid: string])[];

/** Every place exists and is taken once, somebody fights, and nobody stands beside one of his own kind. */
export function isGuard(formation: Formation, heroes: readonly Candidate[]): boolean {
  const members = formation.flatMap(([, uuid]) => heroes.find((hero) => hero.uuid === uuid) ?? []);
  const places = new Set(formation.map(([place]) => place));
  return (
    members.length === formation.length &&
    places.size === formation.length &&
    [...places].every((place) => Number.isInteger(place) && place >= 1 && place <= GUARDS) &&
    [...places].some((place) => place <= IN_FRONT) &&
    isMixed(members.map(({ code }) => code))
  );
}

/** The main team, and behind it the first of the others, each of another kind. */
export function firstGuard(heroes: readonly Candidate[]): Formation {
  const team = heroes.filter(({ pos }) => pos > 0);
  const free = Array.from({ length: GUARDS }, (_, i) => i + 1).filter((place) =>
    team.every(({ pos }) => pos !== place),
  );
  const others: Candidate[] = [];
  for (const hero of heroes) {
    const isNew = !hero.pos && isMixed([...team, ...others, hero].map(({ code }) => code));
    if (isNew && others.length < free.length) others.push(hero);
  }
  return [
    ...team.map(({ pos, uuid }) => [pos, uuid] as const),
    ...others.map(({ uuid }, i) => [free[i], uuid] as const),
  ];
}

/**
 * Whose level and gear each of them has. Who isn't in the main team takes over from a member of it who doesn't fight now,
 * the strongest first. Those who wait have what they would get in the place of one who fights.
 */
export function guardLenders<H extends Candidate>(formation: Formation, heroes: readonly H[]): Map<H, H> {
  const those = (isFighting: boolean) =>
    formation
      .filter(([place]) => place <= IN_FRONT === isFighting)
      .flatMap(([, uuid]) => heroes.find((hero) => hero.uuid === uuid) ?? []);
  return new Map([...lendersOf(those(true), heroes), ...lendersOf(those(false), heroes)]);
}
