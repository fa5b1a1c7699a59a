import type { SimpleTeamInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Plain } from '../handlers';
import { everywhere, person, type Realm } from '../people/index';
import { shared } from '../world/index';

/** A friendship or, until the other one agrees, a friend request. */
export interface Bond {
  readonly from: number;
  readonly to: number;
  /** When it was requested or, once agreed, when it began. */
  dt: number;
  isAgreed?: boolean;
}

/** The last heart that one person gave another. */
export interface Heart {
  day: number;
  isTaken?: boolean;
}

/** A can that a player has taken or changed. All others are derived from the clock. */
export interface KeptCan {
  /** When the can appeared or will appear. */
  readonly upDt: number;
  /** 0 if the level is to be derived from the clock. */
  readonly level: number;
  readonly holder?: number;
  readonly openDt?: number;
  readonly totalDt?: number;
}

/** A fight over a can. */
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
  /** Hearts by "giver_receiver". */
  hearts: {} as Record<string, Heart>,
  /** Cans by owner id. */
  cans: {} as Record<number, KeptCan>,
  fights: [] as CanFight[],
}));

/** One state for all game servers, as friends may play on different ones. */
export const bookOf = ({ world }: Realm) => book(everywhere(world));

export const isBetween = (a: number, b: number) => (bond: Bond) =>
  (bond.from === a && bond.to === b) || (bond.from === b && bond.to === a);

export const areFriends = (realm: Realm, a: number, b: number): boolean =>
  bookOf(realm).bonds.some((bond) => bond.isAgreed && isBetween(a, b)(bond));

/** Ids of a person's friends, the oldest friendship first, without lost accounts. `at`: only those of this time. */
export function friendsOf(realm: Realm, id: number, at = Number.POSITIVE_INFINITY): number[] {
  return bookOf(realm)
    .bonds.filter(({ from, to, isAgreed, dt }) => isAgreed && dt <= at && (from === id || to === id))
    .sort((a, b) => a.dt - b.dt)
    .map(({ from, to }) => (from === id ? to : from))
    .filter((friend) => person(realm.world, friend));
}
