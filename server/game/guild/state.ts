import { GuildLevelUpgradeLO, GuildTranscriptLO } from '#config/table/guild';
import { type GuildLogType, GuildPosition } from '#proxy/proto/GuildProto';
import { gameServers } from '../../channel';
import { dayOf, renew, weekOf } from '../days';
import { type Person, person, type Realm } from '../people/index';
import { shared } from '../world/index';
import { sampleGuilds, sourceOf } from './samples';

export interface Member {
  readonly id: number;
  position: GuildPosition;
  readonly since: number;
  /** Day of the last sign-in. */
  signed: number;
  /** Week that `activity` belongs to. */
  week: number;
  activity: number;
}

export interface Boss {
  stage: number;
  life: number;
  maxLife: number;
  /** Damage by stage and player id. */
  hurt: Record<number, Record<number, number>>;
}

export interface Guild {
  readonly id: number;
  name: string;
  icon: string;
  avatar: string;
  notice: string;
  inviteContent: string;
  requireInfo: { requireFightCap: number; agreeAll: boolean; requireLevel: number };
  readonly foundedDt: number;
  level: number;
  exp: number;
  readonly members: Member[];
  applicants: { readonly id: number; readonly dt: number }[];
  /** When the next neighbour applies; undefined if none does. */
  nextApplicant?: number;
  /** Ids of rejected neighbours, who don't apply again. */
  readonly refused: number[];
  log: { readonly playerId: number; readonly logType: GuildLogType; readonly dt: number }[];
  /** Activity points by day. */
  activity: Record<number, number>;
  readonly boss: Boss;
  /** Time up to which its neighbours' actions are simulated. */
  until: number;
  /** The guild's best rank in the strongest zone of the war, and when it was reached. */
  honour?: { readonly rank: number; readonly dt: number };
}

/** A guild's id is its game server's number times this, plus a running number. */
const IDS_PER_SERVER = 10_000;
export const serverOfGuild = (id: number): number => Math.floor(id / IDS_PER_SERVER);
const MAX_LOG_ENTRIES = 100;
/** Number of days for which activity is kept: a member who returns gets the chests of their last day. */
const KEPT_DAYS = 366;

const savedState = shared('Guild', () => ({
  count: 0,
  guilds: {} as Record<number, Guild>,
  /** Guild ids by member id. */
  homes: {} as Record<number, number>,
  /** When players last left a guild by their own wish, by player id. */
  left: {} as Record<number, number>,
}));

/** States that were checked since the server's start. */
const checked = new WeakSet<object>();

/** A game server's guilds. The first call creates those of the neighbours, and repairs saved data. */
function stateOf(realm: Realm) {
  const state = savedState(realm);
  if (!checked.has(state)) {
    checked.add(state);
    for (const guild of Object.values(state.guilds)) {
      dismissAbsent(realm, guild);
      // Old files may have a stage after the last boss.
      if (!GuildTranscriptLO.get(guild.boss.stage)) meetBoss(guild.boss, GuildTranscriptLO.store.length);
      for (const text of ['name', 'notice', 'inviteContent'] as const) guild[text] = sourceOf(guild[text]);
    }
  }
  if (!state.count && realm.server !== undefined) {
    for (const guild of sampleGuilds(realm)) add(realm, guild);
  }
  return state;
}

/** Removes members, applicants and log entries of lost accounts. */
function dismissAbsent(realm: Realm, guild: Guild): void {
  const isHere = (id: number) => person(realm.world, id)?.server === realm.server;
  const absent = guild.members.filter(({ id }) => !isHere(id));
  for (const { id } of absent) leave(realm, guild, id, false);
  guild.applicants = guild.applicants.filter(({ id }) => isHere(id));
  guild.log = guild.log.filter(({ playerId }) => isHere(playerId));
}

export const guildsOf = (realm: Realm): Guild[] => Object.values(stateOf(realm).guilds);

export function guildOf(person: Person): Guild | undefined {
  const { guilds, homes } = stateOf(person);
  return guilds[homes[person.role.id]];
}

/**
 * A player's place for a prize that is due to guilds, counted from 1, or 0 without one. A player who has left the guild
 * for which they took part, or was expelled, keeps its place unless the present guild has a better one.
 */
export function prizeRank(ranking: readonly number[], person: Person, servedId = 0): number {
  const isHis = (id: number) => id === guildOf(person)?.id || id === servedId;
  return ranking.findIndex(isHis) + 1;
}

export function findGuild(realm: Realm, id: number): Guild | undefined {
  const server = serverOfGuild(id);
  // The id comes from the client: looking up an unknown server would create its guilds.
  if (server && !gameServers.some((each) => each.id === server)) return undefined;
  return guildsOf({ world: realm.world, server: server || realm.server }).find((guild) => guild.id === id);
}

export const memberOf = (guild: Guild, id: number): Member | undefined =>
  guild.members.find((member) => member.id === id);

export const leaderOf = ({ members }: Guild): Member =>
  members.find(({ position }) => position === GuildPosition.EGuildPositionTypePresident) ?? members[0];

export const leftAt = (person: Person): number => savedState(person).left[person.role.id] ?? 0;

export type NewGuild = Pick<
  Guild,
  'name' | 'icon' | 'avatar' | 'notice' | 'inviteContent' | 'requireInfo' | 'nextApplicant'
> & {
  readonly level?: number;
  readonly stage?: number;
  readonly until?: number;
  readonly members: readonly Member[];
};

/** Creates a guild with these members. */
export function add(realm: Realm, { stage = 1, members, ...wanted }: NewGuild): Guild {
  const { now } = realm.world;
  const state = savedState(realm);
  const guild: Guild = {
    level: 1,
    exp: 0,
    until: now,
    ...wanted,
    id: (realm.server ?? 0) * IDS_PER_SERVER + ++state.count,
    foundedDt: now,
    members: [],
    applicants: [],
    refused: [],
    log: [],
    activity: {},
    boss: { stage, life: 0, maxLife: 0, hurt: {} },
  };
  state.guilds[guild.id] = guild;
  for (const member of members) enter(realm, guild, member);
  return guild;
}

export const newMember = (
  id: number,
  since: number,
  position = GuildPosition.EGuildPositionTypeOridinary,
): Member => ({ id, position, since, signed: 0, week: 0, activity: 0 });

/** Adds a member, and withdraws their applications. Returns the guilds that these were for. */
export function enter(realm: Realm, guild: Guild, member: Member): Guild[] {
  const state = savedState(realm);
  const others = Object.values(state.guilds).filter(({ applicants }) =>
    applicants.some(({ id }) => id === member.id),
  );
  for (const each of others) dropApplicant(each, member.id);
  state.homes[member.id] = guild.id;
  guild.members.push(member);
  return others;
}

export function leave(realm: Realm, guild: Guild, id: number, isOwnWish: boolean): void {
  const state = savedState(realm);
  delete state.homes[id];
  if (isOwnWish) state.left[id] = realm.world.now;
  guild.members.splice(guild.members.findIndex((member) => member.id === id) >>> 0, 1);
  if (!guild.members.length) delete state.guilds[guild.id];
  else if (leaderOf(guild).position !== GuildPosition.EGuildPositionTypePresident) {
    // The member with the highest position leads the guild next; among equals the oldest member.
    const heir = guild.members.reduce((best, each) => (each.position > best.position ? each : best));
    heir.position = GuildPosition.EGuildPositionTypePresident;
  }
}

export function dropApplicant(guild: Guild, id: number): void {
  guild.applicants = guild.applicants.filter((applicant) => applicant.id !== id);
}

/** Starts the fight with a stage's boss. Its life is set by the first look at it. */
export function meetBoss(boss: Boss, stage: number): void {
  delete boss.hurt[stage];
  Object.assign(boss, { stage, life: 0, maxLife: 0 });
}

export const roomIn = ({ level, members }: Guild): number =>
  (GuildLevelUpgradeLO.get(level)?.mLimit ?? 0) - members.length;

export function note(guild: Guild, playerId: number, logType: GuildLogType, dt: number) {
  const entry = { playerId, logType, dt };
  // Simulated events may be added later than others that happened after them.
  guild.log = [...guild.log, entry].sort((a, b) => a.dt - b.dt).slice(-MAX_LOG_ENTRIES);
  return entry;
}

/** Adds experience, and raises the guild's level where it suffices. */
export function addExp(guild: Guild, exp: number): void {
  guild.exp += exp;
  for (;;) {
    const need = GuildLevelUpgradeLO.get(guild.level)?.exp ?? 0;
    if (guild.exp < need || !GuildLevelUpgradeLO.get(guild.level + 1)) return;
    guild.exp -= need;
    guild.level++;
  }
}

/** Total activity from the day `first` on. */
export const activitySince = ({ activity }: Guild, first: number): number =>
  Object.entries(activity).reduce((sum, [day, num]) => sum + (Number(day) >= first ? num : 0), 0);

/** Adds activity points to a member's week and to the guild's day. */
export function addActivity(guild: Guild, member: Member, num: number, dt: number): void {
  renew(member, 'week', weekOf(dt), { activity: 0 });
  member.activity += num;
  const day = dayOf(dt);
  if (guild.activity[day] === undefined) {
    const recent = Object.entries(guild.activity).filter(([each]) => Number(each) > day - KEPT_DAYS);
    guild.activity = Object.fromEntries(recent);
  }
  guild.activity[day] = (guild.activity[day] ?? 0) + num;
}
