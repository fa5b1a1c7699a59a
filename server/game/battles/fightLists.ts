import type { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { dayOf } from '../days';
import type { Plain } from '../handlers';
import { cardOf, type Person, person } from '../people/index';
import type { World } from '../World';
import { latestOfEach, recentOf } from './latestOfEach';

export type Pair<T> = readonly [attacker: T, defender: T];

/** A recorded fight between two people. */
export interface Fight {
  readonly uuid: string;
  readonly dt: number;
  readonly ids: Pair<number>;
}

/** Maximum number of fights recorded in a list that all players share. */
const MAX_RECORDS = 500;
/** Number of fights shown to a player. */
export const LISTED_RECORDS = 30;

/** The list with a new fight, and without expired ones. */
export const withFight = <T extends Fight>(fights: readonly T[], fight: T, now: number): T[] =>
  latestOfEach([...recentOf(fights, now), fight], MAX_RECORDS, ({ ids }) => ids);

/** A person's fights as attacker and defender that haven't expired. */
export const fightsIn = <T extends Fight>(fights: readonly T[], { role, world }: Person): T[] =>
  recentOf(fights, world.now).filter(({ ids }) => ids.includes(role.id));

/** The fights to show to a person, the newest first. */
export const latestFights = <T extends Fight>(fights: readonly T[], who: Person): T[] =>
  fightsIn(fights, who)
    .sort((a, b) => b.dt - a.dt)
    .slice(0, LISTED_RECORDS);

/** Ids of the people whom a person has fought today, with the person's own. */
export function metToday(fights: readonly Fight[], who: Person): ReadonlySet<number> {
  const today = fightsIn(fights, who).filter(({ dt }) => dayOf(dt) === dayOf(who.world.now));
  return new Set([who.role.id, ...today.flatMap(({ ids }) => ids)]);
}

/** The message about a fight. `details` are those of both sides that the mode's screen shows. */
export function fightRecord(
  world: World,
  { ids, dt, uuid }: Fight,
  result: BattleOutcome,
  details: readonly object[],
): Plain<BattleRecord_GameDef_S2C> {
  const [attacker, defender] = ids.map((id) => person(world, id));
  const [attackKeyStr, defenceKeyStr] = details.map((each) => JSON.stringify(each));
  return {
    challengerId: ids[0],
    playerId: ids[1],
    battleDt: dt,
    battleUuid: uuid,
    result,
    attackBaseInfo: attacker && cardOf(attacker),
    defenceBaseInfo: defender && cardOf(defender),
    attackKeyStr,
    defenceKeyStr,
  };
}
