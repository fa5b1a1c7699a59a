import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { type Battle as Fight, makeBattles, newBattle, outcomeOf } from '../battles/battles';
import { DAY } from '../days';
import { teamFor } from '../heroes/numberedTeams';
import { type Person, person, personTeam } from '../people/index';
import type { World } from '../World';
import { type Battle, type Duel, type League, pairsOf, type Road, warGuild, zoneOf } from './league';
import { roadsOf } from './roads';
import { phaseOf, type RoundTimes } from './times';

const { EBattleResultWin: WON, EBattleResultLose: LOST, EBattleResultDraw: DRAWN } = BattleOutcome;

/** A fighter's points: a victory costs him one, a defeat all. */
const POINTS = 3;
/** Who wins so often is one of the best of his guild. */
const BEST = 3;

/** The two sides march for so long, then a duel ends every so many seconds, or sooner where a road has many. */
const MARCH = 6;
const EVERY = 8;
/** The last one ends so long before the battle does. */
const REST = 2;

const type = BattleType.EBattleTypeGuildWar;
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
  const teams = ids.flatMap(
    (id, i) =>
      teamOf(i ? BattleSide.EBattleSideDefence : BattleSide.EBattleSideAttack, personAt(world, id, dt)) ?? [],
  );
  return teams.length === 2 ? { uuid, type, maxRound: maxRound(), teams } : undefined;
});

export const duelName = ({ lockDt }: Pick<Battle, 'lockDt'>, [a, b, , uuid]: Duel, num: number): string =>
  uuid ?? `g${lockDt}-${a}-${b}-${num}`;

/** Fights a road out: each side sends one after the other, until one of them has nobody left. */
function fightRoad(world: World, lockDt: number, left: readonly number[], right: readonly number[]): Road {
  const teams = new Map<string, SBattleTeam_BattleDef_S2C | undefined>();
  const people = new Map([...left, ...right].map((id) => [id, personAt(world, id, lockDt)]));
  const team = (side: BattleSide, id: number) => {
    const key = `${side} ${id}`;
    if (!teams.has(key)) teams.set(key, teamOf(side, people.get(id)));
    return teams.get(key);
  };
  const sides = [left, right].map((ids) => ({ left: [...ids], points: POINTS }));
  const duels: Duel[] = [];
  while (sides.every((side) => side.left.length)) {
    // They take turns at attacking.
    const [attacker, defender] = duels.length % 2 ? [sides[1], sides[0]] : sides;
    const [a, b] = [attacker.left[0], defender.left[0]];
    const [first, second] = [team(BattleSide.EBattleSideAttack, a), team(BattleSide.EBattleSideDefence, b)];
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
    loser.points = POINTS;
    if (--winner.points === 0) {
      winner.left.shift();
      winner.points = POINTS;
    }
  }
  const [ours, theirs] = sides.map((side) => side.left.length > 0);
  return { teams: [left, right], duels, result: ours === theirs ? DRAWN : ours ? WON : LOST };
}

/** The battle of a guild in a round whose teams are locked. It is fought as soon as somebody has to know. */
export function battleOf(league: League, round: RoundTimes, guildId: number): Battle | undefined {
  const { world, battles, zones } = league;
  const { startDt } = phaseOf(round, WarPhase.LockTeam);
  const guilds = zones[zoneOf(league, guildId) - 1];
  const pair = guilds && pairsOf(guilds, round.roundNum).find((each) => each.includes(guildId));
  if (!pair || world.now < startDt) return undefined;
  const key = `${round.roundNum} ${pair[0]}`;
  if (battles[key]) return battles[key];
  // A guild whose last member has left comes no more.
  const [left, right] = pair.filter((id) => warGuild(world, id));
  if (!left) return undefined;
  const [ours, theirs] = [left, right].map((id) => (id ? roadsOf(league, round, id, startDt) : [[], [], []]));
  const players = [...ours, ...theirs].flat().filter((id) => !isNeighbour(id));
  const roads = ours.map((road, i) =>
    right
      ? fightRoad(world, startDt, road, theirs[i])
      : { teams: [road, []] as const, duels: [], result: WON },
  );
  const lineups = Object.fromEntries(players.map((id) => [id, lineupOf(world, id)]));
  battles[key] = { lockDt: startDt, left, right, roads, lineups };
  return battles[key];
}

/** His team, as others see it. */
export function lineupOf(world: World, id: number, dt?: number) {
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

/** How many roads a guild has won, how the battle has ended for it, and its points: one a road, and three for a victory. */
export function outcomeFor(
  battle: Battle,
  guildId: number,
): { won: number; result: BattleOutcome; points: number } {
  const other = battle.left === guildId ? battle.right : battle.left;
  const won = roadsWon(battle, guildId);
  const lost = other ? roadsWon(battle, other) : 0;
  const result = won > lost ? WON : won < lost ? LOST : DRAWN;
  return { won, result, points: won + (result === WON ? 3 : result === DRAWN ? 1 : 0) };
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
