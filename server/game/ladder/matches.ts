import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pickAny } from '#rules/draw/pick';
import { ladderStage, STAGE_SPREAD } from '#rules/ladder/strength';
import { own as adventureOf } from '../adventure/state';
import { DAY, dayOf } from '../days';
import type { Plain } from '../handlers';
import { latestOfEach } from '../latestOfEach';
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
  /** From which they came. */
  readonly levels: Pair<number>;
  /** By the attacker. */
  readonly isWon: boolean;
}

const book = shared('Ladder', () => ({ matches: [] as Match[] }));

/** Battles can be watched again for so long. */
const KEPT = 7 * DAY;
const MOST = 500;
const SHOWN = 30;

/** Rivals are at most one league apart, and about as strong. */
const [NEAR, STRENGTH] = [5, 1.25];
/** Where nobody is as strong as a level asks for, one of the nearest will do. */
const LEAST = 3;

const recent = (player: Person) => book(player).matches.filter(({ dt }) => dt > player.world.now - KEPT);

export function keepMatch(player: Player, match: Match): void {
  book(player).matches = latestOfEach([...recent(player), match], MOST, ({ ids }) => ids);
}

/** A match as one of the two sees it: the result is his. */
export function matchAs({ id, world }: Player, match: Match): Plain<BattleRecord_GameDef_S2C> {
  const { ids, dt, uuid, levels, isWon } = match;
  const [attacker, defender] = ids.map((one) => person(world, one));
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

/** The player's own, whoever began them, the oldest first. */
export const matchesOf = (player: Player): Plain<BattleRecord_GameDef_S2C>[] =>
  recent(player)
    .filter(({ ids }) => ids.includes(player.id))
    .slice(-SHOWN)
    .map((match) => matchAs(player, match));

/**
 * Whom a player meets. Those who climb as he does come first, each once a day, there or away; then anybody who is as
 * strong as his level asks for.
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
      const isNear = Math.abs(placeOf(other).level - level) <= NEAR;
      return isNear && strength <= STRENGTH && strength >= 1 / STRENGTH;
    });
  if (rivals.length) return choose(rivals);

  const stage = Math.min(lastStage(), ladderStage(level));
  const others = peopleOn(player)
    .filter((other) => !met.has(other.role.id) && placeOf(other).level > 0)
    .map((other) => ({ other, apart: Math.abs(adventureOf(other).record / stage - 1) }))
    .sort((a, b) => a.apart - b.apart);
  return choose(
    others.filter(({ apart }, i) => apart <= STAGE_SPREAD || i < LEAST).map(({ other }) => other),
  );
}
