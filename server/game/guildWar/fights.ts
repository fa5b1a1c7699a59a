import { HeroLO } from '#config/table/heroes';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { WAR_POINTS, WAR_VICTORY } from '#rules/guild/war';
import { isNeighbour } from '../../accounts/Accounts';
import { type Battle as Fight, makeBattles, newBattle, outcomeOf, usualRounds } from '../battles/battles';
import { DAY } from '../days';
import { teamFor } from '../heroes/numberedTeams';
import { type Person, person, personTeam } from '../people/index';
import type { World } from '../World';
import {
  type Battle,
  type Duel,
  type League,
  pairsOf,
  type Road,
  warGuild,
  warState,
  zoneOf,
} from './league';
import { roadsOf } from './roads';
import { phaseOf, type RoundTimes } from './times';

const { EBattleResultWin: WON, EBattleResultLose: LOST, EBattleResultDraw: DRAWN } = BattleOutcome;

/** Number of won duels that makes a fighter one of the guild's best. */
const BEST_FIGHTER_WINS = 3;

/** Seconds before the first duel, while both sides march. */
const MARCH_TIME = 6;
/** Seconds per duel. Roads with many duels take less for each. */
const DUEL_TIME = 8;
/** Seconds from the last duel's end to that of the battle. */
const END_PAUSE = 2;

const type = BattleType.EBattleTypeGuildWar;
const { EBattleSideAttack: ATTACK, EBattleSideDefence: DEFENCE } = BattleSide;

const isFuture = (world: World, dt: number) => dt > world.now || dt <= world.now - 7 * DAY;

/** A fighter. Neighbours are taken as they were at `dt`, when the teams were locked. */
const personAt = (world: World, id: number, dt?: number) =>
  person(world, id, isNeighbour(id) ? dt : undefined);

const teamOf = (side: BattleSide, who: Person | undefined) => who && personTeam(side, who, Feature.GuildWar);

/** Duels between neighbours aren't stored: their uuid contains the time and both ids. */
makeBattles('g', (world, uuid) => {
  const [, dt, ...ids] = /^g(\d{1,10})-(\d{1,6})-(\d{1,6})-\d{1,3}$/.exec(uuid)?.map(Number) ?? [];
  if (!dt || isFuture(world, dt) || !ids.every(isNeighbour)) return undefined;
  const teams = ids.flatMap((id, i) => teamOf(i ? DEFENCE : ATTACK, personAt(world, id, dt)) ?? []);
  return teams.length === 2 ? { uuid, type, maxRound: usualRounds(), teams } : undefined;
});

/** The uuid of a duel's battle. */
export const duelName = ({ lockDt }: Pick<Battle, 'lockDt'>, [a, b, , uuid]: Duel, num: number): string =>
  uuid ?? `g${lockDt}-${a}-${b}-${num}`;

type Lineup = Battle['lineups'][number];

/** A fighter with the team as it was locked. Players may change theirs while the battle goes on. */
class Fighter {
  readonly lineup: Lineup;
  private readonly who: Person | undefined;
  private readonly teams = new Map<BattleSide, SBattleTeam_BattleDef_S2C | undefined>();

  constructor(world: World, id: number, lockDt: number) {
    this.who = personAt(world, id, lockDt);
    this.lineup = isNeighbour(id) ? [] : lineupOf(world, id);
    if (!isNeighbour(id)) for (const side of [ATTACK, DEFENCE]) this.team(side);
  }

  team(side: BattleSide): SBattleTeam_BattleDef_S2C | undefined {
    if (!this.teams.has(side)) this.teams.set(side, teamOf(side, this.who));
    return this.teams.get(side);
  }
}

type FindFighter = (id: number) => Fighter;

/** Fights all duels of a road, one a step. Each side sends one fighter after the other, until one side has none. */
function* fightRoad(
  world: World,
  lockDt: number,
  fighterOf: FindFighter,
  left: readonly number[],
  right: readonly number[],
): Generator<void, Road> {
  const sides = [left, right].map((ids) => ({ left: [...ids], points: WAR_POINTS }));
  const duels: Duel[] = [];
  while (sides.every((side) => side.left.length)) {
    // The sides take turns at attacking.
    const [attacker, defender] = duels.length % 2 ? [sides[1], sides[0]] : sides;
    const [a, b] = [attacker.left[0], defender.left[0]];
    const [first, second] = [fighterOf(a).team(ATTACK), fighterOf(b).team(DEFENCE)];
    let outcome = first?.entities.length ? WON : LOST;
    let uuid: string | undefined;
    if (first?.entities.length && second?.entities.length) {
      const isStored = !isNeighbour(a) || !isNeighbour(b);
      const pair = [first, second];
      const fight: Fight = isStored
        ? newBattle(world, type, pair)
        : {
            uuid: duelName({ lockDt }, [a, b, WON], duels.length),
            type,
            maxRound: usualRounds(),
            teams: pair,
          };
      if (isStored) uuid = fight.uuid;
      outcome = outcomeOf(fight);
    }
    duels.push(uuid ? [a, b, outcome, uuid] : [a, b, outcome]);
    const [winner, loser] = outcome === WON ? [attacker, defender] : [defender, attacker];
    loser.left.shift();
    loser.points = WAR_POINTS;
    if (--winner.points === 0) {
      winner.left.shift();
      winner.points = WAR_POINTS;
    }
    yield;
  }
  const [ours, theirs] = sides.map((side) => side.left.length > 0);
  return { teams: [left, right], duels, result: ours === theirs ? DRAWN : ours ? WON : LOST };
}

/** A battle in progress. Players' teams are copied when it begins, or earlier if one of them is about to change. */
class Melee {
  /** Fights one duel a step. */
  readonly steps = this.fight();
  private readonly fighters = new Map<number, Fighter>();

  constructor(
    private readonly world: World,
    private readonly lockDt: number,
    private readonly guilds: readonly [left: number, right?: number],
    private readonly roads: readonly (readonly [left: readonly number[], right: readonly number[]])[],
    private readonly end: (battle: Battle) => void,
  ) {}

  /** A fighter with the locked team, which is copied at the first call. */
  readonly fighterOf = (id: number): Fighter => {
    const fighter = this.fighters.get(id) ?? new Fighter(this.world, id, this.lockDt);
    this.fighters.set(id, fighter);
    return fighter;
  };

  private *fight(): Generator<void, void> {
    const { world, lockDt } = this;
    const [left, right] = this.guilds;
    const players = this.roads.flat(2).filter((id) => !isNeighbour(id));
    for (const id of players) {
      this.fighterOf(id);
      yield;
    }
    const roads: Road[] = [];
    for (const teams of this.roads) {
      if (right) roads.push(yield* fightRoad(world, lockDt, this.fighterOf, ...teams));
      else roads.push({ teams, duels: [], result: WON });
    }
    const lineups = Object.fromEntries(players.map((id) => [id, this.fighterOf(id).lineup]));
    this.end({ lockDt, left, right, roads, lineups });
  }
}

const underWay = new WeakMap<League['battles'], Map<string, Melee>>();

const keyOf = ({ roundNum }: RoundTimes, [left]: readonly number[]) => `${roundNum} ${left}`;

function pairIn(league: League, round: RoundTimes, guildId: number) {
  const guilds = league.zones[zoneOf(league, guildId) - 1];
  return guilds && pairsOf(guilds, round.roundNum).find((each) => each.includes(guildId));
}

/** A guild's battle in a round, if it is already fought. */
function foughtBattle(league: League, round: RoundTimes, guildId: number): Battle | undefined {
  const pair = pairIn(league, round, guildId);
  return pair && league.battles[keyOf(round, pair)];
}

/** A guild's battle in progress; undefined before its teams are locked, and once it is over. */
function meleeOf(league: League, round: RoundTimes, guildId: number): Melee | undefined {
  const { world, battles } = league;
  const { startDt } = phaseOf(round, WarPhase.LockTeam);
  const pair = pairIn(league, round, guildId);
  if (!pair || world.now < startDt || battles[keyOf(round, pair)]) return undefined;
  const key = keyOf(round, pair);
  const melees = underWay.get(battles) ?? new Map<string, Melee>();
  underWay.set(battles, melees);
  const running = melees.get(key);
  if (running) return running;
  // A guild without members no longer exists. If neither does, those who have enrolled fight for their rewards.
  const existing = pair.filter((id) => warGuild(world, id));
  const [left, right] = existing.length ? existing : pair;
  const [ours, theirs] = [left, right].map((id) => (id ? roadsOf(league, round, id, startDt) : [[], [], []]));
  const roads = ours.map((road, i) => [road, theirs[i]] as const);
  const melee = new Melee(world, startDt, [left, right], roads, (battle) => {
    melees.delete(key);
    battles[key] = battle;
    // Marks the state for saving.
    warState(world);
  });
  melees.set(key, melee);
  return melee;
}

/** Fights a guild's battle, one duel a step. */
export function* fightOut(league: League, round: RoundTimes, guildId: number): Generator<void, void> {
  const steps = meleeOf(league, round, guildId)?.steps;
  while (steps && !steps.next().done) yield;
}

/** Copies a player's locked team for the battle. To be called before the player changes it. */
export function lockTeam(league: League, round: RoundTimes, guildId: number, id: number): void {
  meleeOf(league, round, guildId)?.fighterOf(id);
}

/**
 * A guild's battle in a round whose teams are locked. `prepare` has usually fought it before. If not, it is fought at
 * once, which blocks all other requests.
 */
export function battleOf(league: League, round: RoundTimes, guildId: number): Battle | undefined {
  for (const _ of fightOut(league, round, guildId));
  return foughtBattle(league, round, guildId);
}

/** A fighter's team in a round, for the view of others. */
export function lineupAt(league: League, round: RoundTimes, guildId: number, id: number): Lineup {
  const { world } = league;
  // Battles are fought in advance, before their results are shown.
  const locked = isNeighbour(id)
    ? undefined
    : (foughtBattle(league, round, guildId)?.lineups[id] ??
      meleeOf(league, round, guildId)?.fighterOf(id).lineup);
  return locked ?? lineupOf(world, id, Math.min(phaseOf(round, WarPhase.LockTeam).startDt, world.now));
}

function lineupOf(world: World, id: number, dt?: number) {
  const who = personAt(world, id, dt);
  return (who ? teamFor(who, Feature.GuildWar) : []).map(({ code, level, pos, skin = 0 }) => ({
    code,
    level,
    pos,
    battlePos: pos,
    starLevel: HeroLO.get(code)?.initStar,
    dermaCode: skin,
  }));
}

/** When the duel `num` of `count` ends, for the client's display. */
export function duelTime(round: RoundTimes, num: number, count: number): number {
  const { startDt, endDt } = phaseOf(round, WarPhase.Battle);
  const gap = Math.min(DUEL_TIME, (endDt - startDt - MARCH_TIME - END_PAUSE) / Math.max(1, count));
  return startDt + MARCH_TIME + Math.ceil((num + 1) * gap);
}

// --- results ---

const opposite: Partial<Record<BattleOutcome, BattleOutcome>> = { [WON]: LOST, [LOST]: WON };
/** The outcome for the other side. */
export const reversed = (outcome: BattleOutcome): BattleOutcome => opposite[outcome] ?? outcome;

export const resultOn = ({ left }: Battle, { result }: Road, guildId: number): BattleOutcome =>
  left === guildId ? result : reversed(result);

const roadsWon = (battle: Battle, guildId: number) =>
  battle.roads.filter((road) => resultOn(battle, road, guildId) === WON).length;

/** A guild's number of won roads, its result, and its points: one for each road, and more for a victory. */
export function outcomeFor(
  battle: Battle,
  guildId: number,
): { won: number; result: BattleOutcome; points: number } {
  const other = battle.left === guildId ? battle.right : battle.left;
  const won = roadsWon(battle, guildId);
  const lost = other ? roadsWon(battle, other) : 0;
  const result = won > lost ? WON : won < lost ? LOST : DRAWN;
  return { won, result, points: won + (result === WON ? WAR_VICTORY : result === DRAWN ? 1 : 0) };
}

/** Number of duels won by each fighter of a guild. */
export function victoriesOf({ left, roads }: Battle, guildId: number): Map<number, number> {
  const won = new Map<number, number>();
  for (const { teams, duels } of roads) {
    const fighters = teams[left === guildId ? 0 : 1];
    for (const [challenger, challenged, outcome] of duels) {
      const winner = outcome === WON ? challenger : challenged;
      if (fighters.includes(winner)) won.set(winner, (won.get(winner) ?? 0) + 1);
    }
  }
  return won;
}

/** Ids of a guild's best fighters in a battle. */
export const bestOf = (battle: Battle, guildId: number): number[] =>
  [...victoriesOf(battle, guildId)].filter(([, num]) => num >= BEST_FIGHTER_WINS).map(([id]) => id);
