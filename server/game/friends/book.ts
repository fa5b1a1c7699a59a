import type { SimpleTeamInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Plain } from '../handlers';
import { person, type Realm } from '../people/index';
import { shared } from '../world/index';

/** Two who are friends, or one who has asked the other. */
export interface Bond {
  readonly from: number;
  readonly to: number;
  /** When he asked, or when the other agreed. */
  dt: number;
  isAgreed?: boolean;
}

/** The last heart that somebody gave somebody. */
export interface Heart {
  day: number;
  isTaken?: boolean;
}

/** Somebody's can, once a player has touched it. Until then, and later again, it follows from the clock. */
export interface KeptCan {
  /** When it came up, or will come up. */
  readonly upDt: number;
  /** 0: as the clock has it. */
  readonly level: number;
  readonly holder?: number;
  readonly openDt?: number;
  readonly totalDt?: number;
}

/** A fight over a can. The attacker comes first. */
export interface CanFight {
  readonly uuid: string;
  readonly dt: number;
  readonly ids: readonly [attacker: number, defender: number];
  readonly owner: number;
  readonly level: number;
  /** `BattleOutcome`, for the attacker. */
  readonly result: number;
  readonly teams: readonly Plain<SimpleTeamInfo_GameDef_S2C>[];
}

const book = shared('Friends', () => ({
  bonds: [] as Bond[],
  /** By "giver_receiver". */
  hearts: {} as Record<string, Heart>,
  /** By owner. */
  cans: {} as Record<number, KeptCan>,
  fights: [] as CanFight[],
  /** Who was caught, and by whom. */
  masters: {} as Record<number, number>,
}));

/** What is between friends, who may live on different game servers. */
export const bookOf = ({ world }: Realm) => book({ world, server: undefined });

export const isBetween = (a: number, b: number) => (bond: Bond) =>
  (bond.from === a && bond.to === b) || (bond.from === b && bond.to === a);

export const areFriends = (realm: Realm, a: number, b: number): boolean =>
  bookOf(realm).bonds.some((bond) => bond.isAgreed && isBetween(a, b)(bond));

/** The oldest friends first, without those whose accounts are gone. */
export function friendsOf(realm: Realm, id: number): number[] {
  return bookOf(realm)
    .bonds.filter(({ from, to, isAgreed }) => isAgreed && (from === id || to === id))
    .sort((a, b) => a.dt - b.dt)
    .map(({ from, to }) => (from === id ? to : from))
    .filter((friend) => person(realm.world, friend));
}
