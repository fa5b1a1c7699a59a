import { ConstLO } from '#config/table/ConstLO';
import type { BattleOutcome } from '#proxy/proto/BattleProto';
import type { SimpleHero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarKind, WarPhase } from '#proxy/proto/GuildProto';
import type { MailType } from '#proxy/proto/MailProto';
import { WAR_ZONE } from '#rules/guild/war';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { gameServers } from '../../channel';
import type { Amount } from '../entities';
import { letLive } from '../guild/lives';
import { guildCard, guildDetail } from '../guild/records';
import { findGuild, type Guild, guildsOf } from '../guild/state';
import type { Plain } from '../handlers';
import type { Realm } from '../people/index';
import type { World } from '../World';
import { shared } from '../world/index';
import { type LeagueTimes, momentIn, phaseOf, timesAt, timesFrom } from './times';

/** What players have done for a guild in a round. What its neighbours do follows from the clock. */
export interface Acts {
  readonly enrolled: { readonly id: number; readonly dt: number }[];
  /** Somebody was sent to another road, or to another place on his. */
  readonly orders: {
    readonly id: number;
    readonly dt: number;
    readonly road?: number;
    readonly place?: number;
  }[];
  readonly lights: { readonly road: number; readonly dt: number }[];
}

/** `outcome` is the challenger's. Without a name of its own the duel was between neighbours, and can be made again. */
export type Duel = readonly [challenger: number, challenged: number, outcome: BattleOutcome, uuid?: string];

export interface Road {
  /** Who stood there on either side, the first one first. */
  readonly teams: readonly [left: readonly number[], right: readonly number[]];
  readonly duels: readonly Duel[];
  /** The left guild's. */
  readonly result: BattleOutcome;
}

/** Two guilds in a round, with all that comes of it: known as soon as the teams are locked. */
export interface Battle {
  readonly lockDt: number;
  readonly left: number;
  /** Nothing: the left guild has no opponent. */
  readonly right?: number;
  readonly roads: readonly Road[];
  /** The teams of the players, as they were locked. */
  readonly lineups: Readonly<Record<number, readonly Plain<SimpleHero_GameDef_S2C>[]>>;
}

/** What somebody has earned, and gets with the next post. */
export interface Debt {
  readonly id: number;
  readonly dt: number;
  readonly kind: MailType;
  readonly amounts: readonly Amount[];
  /** In the league. */
  readonly place?: number;
}

const war = shared('GuildWar', () => ({
  /** Somebody has let all leagues begin so many seconds later. */
  shift: 0,
  /** When the league whose records these are has begun. */
  start: 0,
  /** The guilds of each zone, the strongest first. */
  zones: [] as number[][],
  /** By round and guild. */
  acts: {} as Record<string, Acts>,
  /** By round and the guild on the left. */
  battles: {} as Record<string, Battle>,
  /** The last round whose rewards are noted. */
  settled: 0,
  owed: [] as Debt[],
  /** The post that was due last takes what was earned until then. */
  postDt: 0,
}));

export interface League extends ReturnType<typeof war> {
  readonly world: World;
  readonly times: LeagueTimes;
}

export const warState = (world: World) => war({ world, server: undefined });

const constant = (key: string) => Number(ConstLO.get(key)?.constValue) || 0;
const homeOf = (world: World, id: number): Realm => ({ world, server: Math.floor(id / 10_000) });

export const warGuild = (world: World, id: number | undefined): Guild | undefined =>
  id ? findGuild(homeOf(world, id), id) : undefined;
export function warGuildCard(world: World, id: number) {
  const guild = warGuild(world, id);
  return guild && guildCard(homeOf(world, id), guild);
}

export const hasPlayers = (guild: Guild | undefined): boolean =>
  guild?.members.some(({ id }) => id > LAST_NEIGHBOUR) ?? false;

/** What a guild needs to be let in. */
function meetsConditions(realm: Realm, guild: Guild): boolean {
  letLive(realm, guild);
  const { guild: card, lSeventAct } = guildDetail(realm, guild);
  return (
    card.num >= constant('GuildWarEnrollMemberNum') &&
    card.fightCap >= constant('GuildWarEnrollFightCapNum') &&
    lSeventAct >= constant('GuildWarEnrollActiveNum')
  );
}

/** Guilds of all servers that are about as strong as each other come together; whom nobody needs for that stays away. */
function zonesOf(world: World): number[][] {
  const guilds = gameServers.flatMap(({ id: server }) => {
    const realm = { world, server };
    return guildsOf(realm)
      .filter((guild) => !hasPlayers(guild) || meetsConditions(realm, guild))
      .map((guild) => ({ guild, strength: guildCard(realm, guild).fightCap }));
  });
  guilds.sort((a, b) => b.strength - a.strength);
  for (let spare = guilds.length % WAR_ZONE; spare > 0; spare--) {
    const weakest = guilds.findLastIndex(({ guild }) => !hasPlayers(guild));
    guilds.splice(weakest < 0 ? guilds.length - 1 : weakest, 1);
  }
  const ids = guilds.map(({ guild }) => guild.id);
  return Array.from({ length: ids.length / WAR_ZONE }, (_, i) => ids.slice(i * WAR_ZONE, (i + 1) * WAR_ZONE));
}

/** The timetable of the league that runs now. */
export const warTimes = (world: World): LeagueTimes => timesAt(world.now, warState(world).shift);

/** Lets a new league stand at this phase of a round at once, for trying the war out; `seconds`: as far into it. */
export function beginWarAt(world: World, roundNum: number, status: WarPhase, seconds = 0): void {
  const { rounds } = warTimes(world);
  const round = rounds.find((each) => each.roundNum === roundNum) ?? rounds[0];
  const state = warState(world);
  state.shift += world.now - (phaseOf(round, status).startDt + seconds);
  Object.assign(state, { start: 0, zones: [], acts: {}, battles: {}, settled: 0 });
}

const endings: ((league: League) => void)[] = [];
/** Hears of a league before the next one takes its place. */
export function beforeNextLeague(hear: (league: League) => void): void {
  endings.push(hear);
}

/** The league whose zones were chosen last, also when the next one is due. */
export function lastLeague(world: World): League {
  const state = warState(world);
  return { ...state, world, times: state.start ? timesFrom(state.start) : warTimes(world) };
}

/** The zones of the next league have to be chosen. */
export function isNextDue(world: World): boolean {
  const times = warTimes(world);
  return warState(world).start !== times.start && momentIn(times, world.now).phase.status !== WarPhase.Close;
}

/** The league whose zones were chosen last: until those of the next one are, it is over and can be looked at. */
export function leagueOf(world: World): League {
  if (isNextDue(world)) {
    const { start } = warTimes(world);
    const state = warState(world);
    if (state.start) for (const hear of endings) hear(lastLeague(world));
    Object.assign(state, { start, zones: zonesOf(world), acts: {}, battles: {}, settled: 0 });
  }
  return lastLeague(world);
}

/** The league that runs now; nothing while guilds may still enter it. */
export function currentLeague(world: World): League | undefined {
  const league = leagueOf(world);
  return league.start === warTimes(world).start ? league : undefined;
}

/** From 1, the strongest; 0: none. */
export const zoneOf = ({ zones }: Pick<League, 'zones'>, guildId: number | undefined): number =>
  1 + zones.findIndex((guilds) => guilds.includes(guildId ?? 0));

export const kindOfZone = (zone: number): WarKind =>
  zone === 1 ? WarKind.Peak : zone === 2 ? WarKind.Master : WarKind.Normal;

/** Who meets whom in a round: the first one stays where he is, and all others move on by one place. */
export function pairsOf(
  guilds: readonly number[],
  round: number,
): (readonly [left: number, right: number])[] {
  const [first, ...others] = guilds;
  const turn = (round - 1) % others.length;
  const ring = [first, ...others.slice(turn), ...others.slice(0, turn)];
  return Array.from({ length: ring.length / 2 }, (_, i) => [ring[i], ring[ring.length - 1 - i]] as const);
}

const noActs = (): Acts => ({ enrolled: [], orders: [], lights: [] });
const keyOf = (round: number, guildId: number) => `${round} ${guildId}`;

export const actsOf = ({ acts }: Pick<League, 'acts'>, round: number, guildId: number): Acts =>
  acts[keyOf(round, guildId)] ?? noActs();

/** Notes what a player does. */
export function act(
  { acts }: Pick<League, 'acts'>,
  round: number,
  guildId: number,
  { enrolled = [], orders = [], lights = [] }: Partial<Acts>,
): void {
  const before = actsOf({ acts }, round, guildId);
  acts[keyOf(round, guildId)] = {
    enrolled: [...before.enrolled, ...enrolled],
    orders: [...before.orders, ...orders],
    lights: [...before.lights, ...lights],
  };
}
