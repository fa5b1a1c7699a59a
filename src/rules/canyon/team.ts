import { isMixed } from '../growth/teams';
import { lendersOf } from '../maze/team';
import { FIGHTING_GUARDS, GUARDS } from './waves';

interface Candidate {
  readonly uuid: string;
  readonly code: number;
  readonly level: number;
  /** The hero's place in the main team; 0: none. */
  readonly pos: number;
}

/** The places of heroes, from 1. Those at the first places fight. */
export type Formation = readonly (readonly [place: number, uuid: string])[];

/** Whether all places exist and none is taken twice, at least one hero fights, and all are of different kinds. */
export function isValidGuard(formation: Formation, heroes: readonly Candidate[]): boolean {
  const members = formation.flatMap(([, uuid]) => heroes.find((hero) => hero.uuid === uuid) ?? []);
  const places = new Set(formation.map(([place]) => place));
  return (
    members.length === formation.length &&
    places.size === formation.length &&
    [...places].every((place) => Number.isInteger(place) && place >= 1 && place <= GUARDS) &&
    [...places].some((place) => place <= FIGHTING_GUARDS) &&
    isMixed(members.map(({ code }) => code))
  );
}

/** The main team, and at the remaining places the first other heroes of different kinds. */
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
 * The heroes whose level and gear the guards use. A guard from outside the main team borrows them from a member of it
 * who doesn't fight now, the strongest first. Guards in reserve have what they would get as fighters.
 */
export function guardLenders<H extends Candidate>(formation: Formation, heroes: readonly H[]): Map<H, H> {
  const guardsWho = (isFighting: boolean) =>
    formation
      .filter(([place]) => place <= FIGHTING_GUARDS === isFighting)
      .flatMap(([, uuid]) => heroes.find((hero) => hero.uuid === uuid) ?? []);
  return new Map([...lendersOf(guardsWho(true), heroes), ...lendersOf(guardsWho(false), heroes)]);
}
