import { constNumber } from '#config/constants';
import type { BattleOutcome } from '#proxy/proto/BattleProto';
import type { SimpleHero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarKind, WarPhase } from '#proxy/proto/GuildProto';
import type { MailType } from '#proxy/proto/MailProto';
import { WAR_ZONE } from '#rules/guild/war';
import { isNeighbour } from '../../accounts/Accounts';
import { gameServers } from '../../channel';
import type { Amount } from '../entities';
import { simulateGuild } from '../guild/lives';
import { guildCard, guildDetail } from '../guild/records';
import { findGuild, type Guild, guildsOf } from '../guild/state';
import type { Plain } from '../handlers';
import { everywhere, type Realm } from '../people/index';
import type { World } from '../World';
import { shared } from '../world/index';
import { type LeagueTimes, momentIn, phaseOf, timesAt, timesFrom } from './times';

/** What players have done for a guild in a round. What its neighbours do is derived from the clock. */
export interface Acts {
  readonly enrolled: { readonly id: number; readonly dt: number; isPaid?: boolean }[];
  /** Orders that have moved a member to another road, or to another place on the same one. */
  readonly orders: {
    readonly id: number;
    readonly dt: number;
    readonly road?: number;
    readonly place?: number;
  }[];
  readonly lights: { readonly road: number; readonly dt: number }[];
}

/** `outcome` is the challenger's. Duels between neighbours have no uuid, as their battles aren't stored. */
export type Duel = readonly [challenger: number, challenged: number, outcome: BattleOutcome, uuid?: string];

export interface Road {
  /** Ids of both sides' fighters, in the order in which they fight. */
  readonly teams: readonly [left: readonly number[], right: readonly number[]];
  readonly duels: readonly Duel[];
  /** Result for the left guild. */
  readonly result: BattleOutcome;
}

/** A fought battle between two guilds. It is fought when the teams are locked, and shown later. */
export interface Battle {
  readonly lockDt: number;
  readonly left: number;
  /** Undefined if the left guild has no opponent. */
  readonly right?: number;
  readonly roads: readonly Road[];
  /** The players' locked teams, by id. */
  readonly lineups: Readonly<Record<number, readonly Plain<SimpleHero_GameDef_S2C>[]>>;
}

/** A reward that will be sent with the next mail delivery. */
export interface Debt {
  readonly id: number;
  readonly dt: number;
  readonly kind: MailType;
  readonly amounts: readonly Amount[];
  /** Rank in the league, for rewards that depend on it. */
  readonly place?: number;
}

const war = shared(
  'GuildWar',
  () => ({
    /** Seconds by which testers have moved the start of all leagues. */
    shift: 0,
    /** Start of the league that the members below belong to. */
    start: 0,
    /** Guild ids by zone, the strongest first. */
    zones: [] as number[][],
    /** Players' actions by round and guild. */
    acts: {} as Record<string, Acts>,
    /** Fought battles by round and left guild. */
    battles: {} as Record<string, Battle>,
    /** Rewards that haven't been sent. */
    owed: [] as Debt[],
    /** Time of the last mail delivery: rewards earned up to then are due. */
    postDt: 0,
  }),
  (saved) => {
    // Older versions only stored the number of the last round that was paid.
    const old = saved as { settled?: number };
    for (const [key, { enrolled }] of Object.entries(saved.acts)) {
      if (Number.parseInt(key, 10) <= (old.settled ?? 0))
        for (const fighter of enrolled) fighter.isPaid = true;
    }
    delete old.settled;
  },
);

export interface League extends ReturnType<typeof war> {
  readonly world: World;
  readonly times: LeagueTimes;
}

export const warState = (world: World) => war(everywhere(world));

export const warGuild = (world: World, id: number | undefined): Guild | undefined =>
  id ? findGuild(everywhere(world), id) : undefined;
export function warGuildCard(world: World, id: number) {
  const guild = warGuild(world, id);
  return guild && guildCard(everywhere(world), guild);
}

export const hasPlayers = (guild: Guild | undefined): boolean =>
  guild?.members.some(({ id }) => !isNeighbour(id)) ?? false;

/** Whether a guild may take part in a league. */
function meetsConditions(realm: Realm, guild: Guild): boolean {
  simulateGuild(realm, guild);
  const { guild: card, lSeventAct } = guildDetail(realm, guild);
  return (
    card.num >= constNumber('GuildWarEnrollMemberNum') &&
    card.fightCap >= constNumber('GuildWarEnrollFightCapNum') &&
    lSeventAct >= constNumber('GuildWarEnrollActiveNum')
  );
}

/** Groups the guilds of all servers into zones by strength. Surplus guilds, neighbours' first, are left out. */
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

/** The current league's timetable. */
export const warTimes = (world: World): LeagueTimes => timesAt(world.now, warState(world).shift);

/** For testing: starts a new league, `seconds` into this phase of a round. */
export function beginWarAt(world: World, roundNum: number, status: WarPhase, seconds = 0): void {
  const { rounds } = warTimes(world);
  const round = rounds.find((each) => each.roundNum === roundNum) ?? rounds[0];
  const state = warState(world);
  state.shift += world.now - (phaseOf(round, status).startDt + seconds);
  Object.assign(state, { start: 0, zones: [], acts: {}, battles: {} });
}

const endings: ((league: League) => void)[] = [];
/** Registers a function that is called with a league before the next one replaces it. */
export function beforeNextLeague(listener: (league: League) => void): void {
  endings.push(listener);
}

/** The last league whose zones were set, even if the next one is due. */
export function lastLeague(world: World): League {
  const state = warState(world);
  return { ...state, world, times: state.start ? timesFrom(state.start) : warTimes(world) };
}

/** Whether the zones of the next league have to be set. */
export function isNextDue(world: World): boolean {
  const times = warTimes(world);
  return warState(world).start !== times.start && momentIn(times, world.now).phase.status !== WarPhase.Close;
}

/** The last league whose zones were set, after setting those of the next one if they are due. */
export function leagueOf(world: World): League {
  if (isNextDue(world)) {
    const { start } = warTimes(world);
    const state = warState(world);
    if (state.start) for (const listener of endings) listener(lastLeague(world));
    Object.assign(state, { start, zones: zonesOf(world), acts: {}, battles: {} });
  }
  return lastLeague(world);
}

/** The running league; undefined until its zones are set. */
export function currentLeague(world: World): League | undefined {
  const league = leagueOf(world);
  return league.start === warTimes(world).start ? league : undefined;
}

/** A guild's zone, from 1 for the strongest; 0 for none. */
export const zoneOf = ({ zones }: Pick<League, 'zones'>, guildId: number | undefined): number =>
  1 + zones.findIndex((guilds) => guilds.includes(guildId ?? 0));

export const kindOfZone = (zone: number): WarKind =>
  zone === 1 ? WarKind.Peak : zone === 2 ? WarKind.Master : WarKind.Normal;

/** The pairs of a round. From round to round the first guild keeps its place, and all others move on by one. */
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

/** Adds players' actions for a guild in a round. */
export function addActs(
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
