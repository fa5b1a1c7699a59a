import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { WAR_POINTS, WAR_VICTORY } from '#rules/guild/war';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { type Battle as Fight, makeBattles, newBattle, outcomeOf } from '../battles/battles';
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

/** Who wins so often is one of the best of his guild. */
const BEST = 3;

/** The two sides march for so long, then a duel ends every so many seconds, or sooner where a road has many. */
const MARCH = 6;
const EVERY = 8;
/** The last one ends so long before the battle does. */
const REST = 2;

const type = BattleType.EBattleTypeGuildWar;
const { EBattleSideAttack: ATTACK, EBattleSideDefence: DEFENCE } = BattleSide;
const maxRound = () => Number(ConstLO.get('BattleRound')?.constValue) || 15;

const isNeighbour = (id: number) => id <= LAST_NEIGHBOUR;
const isFuture = (world: World, dt: number) => dt > world.now || dt <= world.now - 7 * DAY;

/** As he was when the teams were locked. */
const personAt = (world: World, id: number, dt?: number) =>
  person(world, id, isNeighbour(id) ? dt : undefined);

const teamOf = (side: BattleSide, who: Person | undefined) => who && personTeam(side, who, Feature.GuildWar);

/** Duels between neighbours tell by their names when they were fought, and by whom. */
makeBattles('g', (world, uuid) => {
  const [, dt, ...ids] = /^g(\d{1,10})-(\d{1,6})-(\d{1,6})-\d{1,3}$/.exec(uuid)?.map(Number) ?? [];
  if (!dt || isFuture(world, dt) || !ids.every(isNeighbour)) return undefined;
  const teams = ids.flatMap((id, i) => teamOf(i ? DEFENCE : ATTACK, personAt(world, id, dt)) ?? []);
  return teams.length === 2 ? { uuid, type, maxRound: maxRound(), teams } : undefined;
});

export const duelName = ({ lockDt }: Pick<Battle, 'lockDt'>, [a, b, , uuid]: Duel, num: number): string =>
  uuid ?? `g${lockDt}-${a}-${b}-${num}`;

type Lineup = Battle['lineups'][number];

/** Somebody as he was when the teams were locked. Players may change theirs while others still fight. */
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

type Known = (id: number) => Fighter;

/** Fights a road out, a duel a step: each side sends one after the other, until one of them has nobody left. */
function* fightRoad(
  world: World,
  lockDt: number,
  known: Known,
  left: readonly number[],
  right: readonly number[],
): Generator<void, Road> {
  const sides = [left, right].map((ids) => ({ left: [...ids], points: WAR_POINTS }));
  const duels: Duel[] = [];
  while (sides.every((side) => side.left.length)) {
    // They take turns at attacking.
    const [attacker, defender] = duels.length % 2 ? [sides[1], sides[0]] : sides;
    const [a, b] = [attacker.left[0], defender.left[0]];
    const [first, second] = [known(a).team(ATTACK), known(b).team(DEFENCE)];
    let outcome = first?.entities.length ? WON : LOST;
    let uuid: string | undefined;
    if (first?.entities.length && second?.entities.length) {
      const isKept = !isNeighbour(a) || !isNeighbour(b);
      const pair = [first, second];
      const fight: Fight = isKept
        ? newBattle(world, type, pair)
        : { uuid: duelName({ lockDt }, [a, b, WON], duels.length), type, maxRound: maxRound(), teams: pair };
      if (isKept) uuid = fight.uuid;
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

/** A battle under way. What its teams are is settled as it begins, or as soon as a player is about to change his. */
class Melee {
  /** Duel by duel. */
  readonly steps = this.fight();
  private readonly fighters = new Map<number, Fighter>();

  constructor(
    private readonly world: World,
    private readonly lockDt: number,
    private readonly guilds: readonly [left: number, right?: number],
    private readonly roads: readonly (readonly [left: readonly number[], right: readonly number[]])[],
    private readonly end: (battle: Battle) => void,
  ) {}

  readonly know = (id: number): Fighter => {
    const fighter = this.fighters.get(id) ?? new Fighter(this.world, id, this.lockDt);
    this.fighters.set(id, fighter);
    return fighter;
  };

  private *fight(): Generator<void, void> {
    const { world, lockDt } = this;
    const [left, right] = this.guilds;
    const players = this.roads.flat(2).filter((id) => !isNeighbour(id));
    for (const id of players) {
      this.know(id);
      yield;
    }
    const roads: Road[] = [];
    for (const teams of this.roads) {
      if (right) roads.push(yield* fightRoad(world, lockDt, this.know, ...teams));
      else roads.push({ teams, duels: [], result: WON });
    }
    const lineups = Object.fromEntries(players.map((id) => [id, this.know(id).lineup]));
    this.end({ lockDt, left, right, roads, lineups });
  }
}

const underWay = new WeakMap<League['battles'], Map<string, Melee>>();

const keyOf = ({ roundNum }: RoundTimes, [left]: readonly number[]) => `${roundNum} ${left}`;

function pairIn(league: League, round: RoundTimes, guildId: number) {
  const guilds = league.zones[zoneOf(league, guildId) - 1];
  return guilds && pairsOf(guilds, round.roundNum).find((each) => each.includes(guildId));
}

/** The battle of a guild in a round, once it is fought out. */
export function foughtBattle(league: League, round: RoundTimes, guildId: number): Battle | undefined {
  const pair = pairIn(league, round, guildId);
  return pair && league.battles[keyOf(round, pair)];
}

/** The battle while it is fought; nothing before its teams are locked, and once it is over. */
function meleeOf(league: League, round: RoundTimes, guildId: number): Melee | undefined {
  const { world, battles } = league;
  const { startDt } = phaseOf(round, WarPhase.LockTeam);
  const pair = pairIn(league, round, guildId);
  if (!pair || world.now < startDt || battles[keyOf(round, pair)]) return undefined;
  const key = keyOf(round, pair);
  const all = underWay.get(battles) ?? new Map<string, Melee>();
  underWay.set(battles, all);
  const known = all.get(key);
  if (known) return known;
  // A guild whose last member has left comes no more.
  const [left, right] = pair.filter((id) => warGuild(world, id));
  if (!left) return undefined;
  const [ours, theirs] = [left, right].map((id) => (id ? roadsOf(league, round, id, startDt) : [[], [], []]));
  const roads = ours.map((road, i) => [road, theirs[i]] as const);
  const melee = new Melee(world, startDt, [left, right], roads, (battle) => {
    all.delete(key);
    battles[key] = battle;
    // It is saved.
    warState(world);
  });
  all.set(key, melee);
  return melee;
}

/** Fights the battle of a guild, a duel a step. */
export function* fightOut(league: League, round: RoundTimes, guildId: number): Generator<void, void> {
  const steps = meleeOf(league, round, guildId)?.steps;
  while (steps && !steps.next().done) yield;
}

/** A player may change his team from now on: the one that was locked still fights for him. */
export function lockTeam(league: League, round: RoundTimes, guildId: number, id: number): void {
  meleeOf(league, round, guildId)?.know(id);
}

/**
 * The battle of a guild in a round whose teams are locked. `prepare` has fought it by then, as a rule: whoever can't wait
 * for that lets everybody wait.
 */
export function battleOf(league: League, round: RoundTimes, guildId: number): Battle | undefined {
  for (const _ of fightOut(league, round, guildId));
  return foughtBattle(league, round, guildId);
}

/** A fighter's team in a round, as others see it. */
export function lineupAt(league: League, round: RoundTimes, guildId: number, id: number): Lineup {
  const { world } = league;
  // Battles may be over long before anybody is told of them.
  const locked = isNeighbour(id)
    ? undefined
    : (foughtBattle(league, round, guildId)?.lineups[id] ?? meleeOf(league, round, guildId)?.know(id).lineup);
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

/** When the duel of this number is decided, of so many. */
export function duelTime(round: RoundTimes, num: number, count: number): number {
  const { startDt, endDt } = phaseOf(round, WarPhase.Battle);
  const gap = Math.min(EVERY, (endDt - startDt - MARCH - REST) / Math.max(1, count));
  return startDt + MARCH + Math.ceil((num + 1) * gap);
}

// --- what has come of it ---

const opposite: Partial<Record<BattleOutcome, BattleOutcome>> = { [WON]: LOST, [LOST]: WON };
/** As the other side sees it. */
export const turned = (outcome: BattleOutcome): BattleOutcome => opposite[outcome] ?? outcome;

export const resultOn = ({ left }: Battle, { result }: Road, guildId: number): BattleOutcome =>
  left === guildId ? result : turned(result);

const roadsWon = (battle: Battle, guildId: number) =>
  battle.roads.filter((road) => resultOn(battle, road, guildId) === WON).length;

/** How many roads a guild has won, how the battle has ended for it, and its points: one a road, and more for a victory. */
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

/** How often each fighter of a guild has won. */
export function victoriesOf({ left, roads }: Battle, guildId: number): Map<number, number> {
  const won = new Map<number, number>();
  for (const { teams, duels } of roads) {
    const own = teams[left === guildId ? 0 : 1];
    for (const [challenger, challenged, outcome] of duels) {
      const winner = outcome === WON ? challenger : challenged;
      if (own.includes(winner)) won.set(winner, (won.get(winner) ?? 0) + 1);
    }
  }
  return won;
}

export const bestOf = (battle: Battle, guildId: number): number[] =>
  [...victoriesOf(battle, guildId)].filter(([, num]) => num >= BEST).map(([id]) => id);
