import { HeroLO } from '#config/table/heroes';
import { Feature } from '#proxy/proto/CommonProto';

/** Places of a team, from 1. */
export const TEAM_SIZE = 5;
/** The main team is number 0. */
export const NUMBERED_TEAMS = 5;

/** All forms of a hero are of one kind. */
const kindOf = (code: number): number => HeroLO.get(code)?.subType ?? 0;

/** Nobody fights beside one of his own kind. */
export const isMixed = (codes: readonly number[]): boolean =>
  new Set(codes.map(kindOf)).size === codes.length;

export const isSameKind = (one: number, other: number): boolean => kindOf(one) === kindOf(other);

/** Every place exists, and is taken once. */
export const arePlaces = (places: readonly number[]): boolean =>
  places.every((pos) => Number.isInteger(pos) && pos >= 1 && pos <= TEAM_SIZE) &&
  new Set(places).size === places.length;

/** The feature that opens a numbered team. */
export const featureOfTeam = (teamId: number): number => Feature.BattleFormation1 + teamId - 1;

/** A member of a numbered team, as far as others depend on it. */
export interface Member {
  readonly uuid: string;
  readonly pos: number;
  /** The hero whose level and equipment it takes over; empty: its own. */
  readonly mapUuid: string;
}

/** Whose level and equipment a member has. In a team each hero lends them once. */
export const lenderOf = ({ uuid, mapUuid }: Member): string => mapUuid || uuid;
