import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pickAny } from '#rules/draw/pick';
import { ladderStage, STAGE_SPREAD } from '#rules/ladder/strength';
import { adventureOf } from '../adventure/state';
import {
  type Fight,
  fightRecord,
  fightsIn,
  LISTED_RECORDS,
  metToday,
  type Pair,
  withFight,
} from '../battles/fightLists';
import { recentOf } from '../battles/latestOfEach';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { type Person, peopleOn, person } from '../people/index';
import { lastStage } from '../people/lives';
import { shared } from '../world/shared';
import { placeOf } from './state';

interface Match extends Fight {
  /** Both levels before the match. */
  readonly levels: Pair<number>;
  /** Whether the attacker has won. */
  readonly isWon: boolean;
}

const book = shared('Ladder', () => ({ matches: [] as Match[] }));

/** Maximum difference in levels between a player and a real player as the opponent: one league. */
const LEVEL_RANGE = 5;
/** Maximum ratio between their strengths. */
const STRENGTH_RATIO = 1.25;
/** Minimum number of candidates, where too few have the strength that a level asks for. */
const MIN_CANDIDATES = 3;

export function keepMatch(player: Player, match: Match): void {
  book(player).matches = withFight(book(player).matches, match, player.world.now);
}

/** The message about a match, with the result for this player. */
export function matchAs({ id, world }: Player, match: Match): Plain<BattleRecord_GameDef_S2C> {
  const isVictory = match.isWon === (id === match.ids[0]);
  const result = isVictory ? BattleOutcome.EBattleResultWin : BattleOutcome.EBattleResultLose;
  return fightRecord(
    world,
    match,
    result,
    match.levels.map((oldLevel) => ({ oldLevel })),
  );
}

/** A player's last matches as attacker and defender, the oldest first. */
export const matchesOf = (player: Player): Plain<BattleRecord_GameDef_S2C>[] =>
  fightsIn(book(player).matches, player)
    .slice(-LISTED_RECORDS)
    .map((match) => matchAs(player, match));

/**
 * Chooses a player's opponent: another active player of similar level and strength, each once a day, online or not;
 * else anyone with the strength that the player's level asks for.
 */
export function opponentOf(player: Player): Person | undefined {
  const { world, role } = player;
  const matches = recentOf(book(player).matches, world.now);
  const met = metToday(matches, player);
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
