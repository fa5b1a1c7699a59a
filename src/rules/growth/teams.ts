import { HeroLO } from '#config/table/heroes';
import { Feature } from '#proxy/proto/CommonProto';

/** Number of places in a team. Places count from 1. */
export const TEAM_SIZE = 5;
/** Number of teams besides the main one, which is number 0. */
export const NUMBERED_TEAMS = 5;

/** A hero has the same kind with any number of stars. */
export const kindOf = (code: number): number => HeroLO.get(code)?.subType ?? 0;

/** Whether all heroes of a team are of different kinds. */
export const isMixed = (codes: readonly number[]): boolean =>
  new Set(codes.map(kindOf)).size === codes.length;

export const isSameKind = (one: number, other: number): boolean => kindOf(one) === kindOf(other);

/** Whether all places exist and none is taken twice. */
export const arePlaces = (places: readonly number[]): boolean =>
  places.every((pos) => Number.isInteger(pos) && pos >= 1 && pos <= TEAM_SIZE) &&
  new Set(places).size === places.length;

/** The first place of a team that is free; undefined if all are taken. */
export const firstFreePlace = (taken: readonly number[]): number | undefined =>
  Array.from({ length: TEAM_SIZE }, (_, i) => i + 1).find((place) => !taken.includes(place));

/** The feature that opens a numbered team. */
export const featureOfTeam = (teamId: number): number => Feature.BattleFormation1 + teamId - 1;

/** A hero in a numbered team. */
export interface Member {
  readonly uuid: string;
  readonly pos: number;
  /** The hero whose level and equipment this one uses; empty: its own. */
  readonly mapUuid: string;
}

/** The hero whose level and equipment a member uses. In one team each hero lends them only once. */
export const lenderOf = ({ uuid, mapUuid }: Member): string => mapUuid || uuid;
