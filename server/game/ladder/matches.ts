import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pickAny } from '#rules/draw/pick';
import { ladderStage, STAGE_SPREAD } from '#rules/ladder/strength';
import { adventureOf } from '../adventure/state';
import { dayOf } from '../days';
import type { Plain } from '../handlers';
import { latestOfEach, recentOf } from '../latestOfEach';
import type { Player } from '../Player';
import { cardOf, type Person, peopleOn, person } from '../people/index';
import { lastStage } from '../people/lives';
import { shared } from '../world/shared';
import { placeOf } from './state';

type Pair<T> = readonly [attacker: T, defender: T];

interface Match {
  readonly uuid: string;
  readonly dt: number;
  readonly ids: Pair<number>;
  /** Both levels before the match. */
  readonly levels: Pair<number>;
  /** Whether the attacker has won. */
  readonly isWon: boolean;
}

const book = shared('Ladder', () => ({ matches: [] as Match[] }));

/** Maximum number of matches recorded on a game server. */
const MAX_RECORDS = 500;
/** Number of matches in a player's list. */
const LISTED_RECORDS = 30;

/** Maximum difference in levels between a player and a real player as his opponent: one league. */
const LEVEL_RANGE = 5;
/** Maximum ratio between their strengths. */
const STRENGTH_RATIO = 1.25;
/** Minimum number of candidates, where too few have the strength that a level asks for. */
const MIN_CANDIDATES = 3;

const recent = (player: Person) => recentOf(book(player).matches, player.world.now);

export function keepMatch(player: Player, match: Match): void {
  book(player).matches = latestOfEach([...recent(player), match], MAX_RECORDS, ({ ids }) => ids);
}

/** The message about a match, with the result for this player. */
export function matchAs({ id, world }: Player, match: Match): Plain<BattleRecord_GameDef_S2C> {
  const { ids, dt, uuid, levels, isWon } = match;
  const [attacker, defender] = ids.map((each) => person(world, each));
  const [attackKeyStr, defenceKeyStr] = levels.map((oldLevel) => JSON.stringify({ oldLevel }));
  return {
    challengerId: ids[0],
    playerId: ids[1],
    battleDt: dt,
    battleUuid: uuid,
    result: isWon === (id === ids[0]) ? BattleOutcome.EBattleResultWin : BattleOutcome.EBattleResultLose,
    attackBaseInfo: attacker && cardOf(attacker),
    defenceBaseInfo: defender && cardOf(defender),
    attackKeyStr,
    defenceKeyStr,
  };
}

/** A player's last matches as attacker and defender, the oldest first. */
export const matchesOf = (player: Player): Plain<BattleRecord_GameDef_S2C>[] =>
  recent(player)
    .filter(({ ids }) => ids.includes(player.id))
    .slice(-LISTED_RECORDS)
    .map((match) => matchAs(player, match));

/**
 * Chooses a player's opponent: another active player of similar level and strength, each once a day, online or not;
 * else anyone with the strength that the player's level asks for.
 */
export function opponentOf(player: Player): Person | undefined {
  const { world, role } = player;
  const matches = recent(player);
  const today = matches.filter(({ ids, dt }) => ids.includes(role.id) && dayOf(dt) === dayOf(world.now));
  const met = new Set([role.id, ...today.flatMap(({ ids }) => ids)]);
  const { level } = placeOf(player);
  const choose = (from: readonly Person[]) => pickAny(from, world.random());

  const climbers = [...new Set(matches.map(({ ids }) => ids[0]))].filter((id) => !met.has(id));
  const rivals = climbers
    .flatMap((id) => person(world, id) ?? [])
    .filter((other) => {
      const strength = other.role.fightCap / role.fightCap;
      const isNear = Math.abs(placeOf(other).level - level) <= LEVEL_RANGE;
      return isNear && strength <= STRENGTH_RATIO && strength >= 1 / STRENGTH_RATIO;
    });
  if (rivals.length) return choose(rivals);

  const stage = Math.min(lastStage(), ladderStage(level));
  const others = peopleOn(player)
    .filter((other) => !met.has(other.role.id) && placeOf(other).level > 0)
    .map((other) => ({ other, apart: Math.abs(adventureOf(other).record / stage - 1) }))
    .sort((a, b) => a.apart - b.apart);
  return choose(
    others.filter(({ apart }, i) => apart <= STAGE_SPREAD || i < MIN_CANDIDATES).map(({ other }) => other),
  );
}
