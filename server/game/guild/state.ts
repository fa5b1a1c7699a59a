import { GuildLevelUpgradeLO, GuildTranscriptLO } from '#config/table/guild';
import { type GuildLogType, GuildPosition } from '#proxy/proto/GuildProto';
import { gameServers } from '../../channel';
import { bringBack, dayOf, renew, weekOf } from '../days';
import { type Person, person, type Realm } from '../people/index';
import { shared } from '../world/index';
import { sampleGuilds, sourceOf } from './samples';

export interface Member {
  readonly id: number;
  position: GuildPosition;
  readonly since: number;
  /** The day of his last sign-in. */
  signed: number;
  /** What he has done for the guild in one week. */
  week: number;
  activity: number;
}

export interface Boss {
  stage: number;
  life: number;
  maxLife: number;
  /** By player: what he has done to the boss of each stage. */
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
  /** When the next neighbour wants to join; nothing: none ever does. */
  nextApplicant?: number;
  /** Neighbours who were sent away don't come again. */
  readonly refused: number[];
  log: { readonly playerId: number; readonly logType: GuildLogType; readonly dt: number }[];
  /** By day. */
  activity: Record<number, number>;
  readonly boss: Boss;
  /** What its neighbours did until then is counted. */
  until: number;
  /** The best place to which it has come in the strongest zone of the war, and when. */
  honour?: { readonly rank: number; readonly dt: number };
}

/** A guild's number tells where it is at home. */
const GUILDS = 10_000;
const MOST_LOGGED = 100;
const WEEK = 7;

const all = shared('Guild', () => ({
  count: 0,
  guilds: {} as Record<number, Guild>,
  /** By player: his guild. */
  homes: {} as Record<number, number>,
  /** When players have left a guild by themselves. */
  left: {} as Record<number, number>,
}));

/** States whose members all live there. */
const sound = new WeakSet<object>();

/** Of one game server. The first to ask finds the guilds of the neighbours, and nobody in any guild who isn't there. */
function stateOf(realm: Realm) {
  const state = all(realm);
  if (!sound.has(state)) {
    sound.add(state);
    for (const guild of Object.values(state.guilds)) {
      dismissAbsent(realm, guild);
      // Once there was nobody to fight after the last boss.
      if (!GuildTranscriptLO.get(guild.boss.stage)) meetBoss(guild.boss, GuildTranscriptLO.store.length);
      for (const text of ['name', 'notice', 'inviteContent'] as const) guild[text] = sourceOf(guild[text]);
    }
  }
  if (!state.count && realm.server !== undefined) {
    for (const guild of sampleGuilds(realm)) add(realm, guild);
  }
  return state;
}

/** An account may have been lost, and with it a member, or the leader himself. */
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

export function findGuild(realm: Realm, id: number): Guild | undefined {
  const server = Math.floor(id / GUILDS);
  // Somebody has made the number up: to ask such a server would found its guilds.
  if (server && !gameServers.some((each) => each.id === server)) return undefined;
  return guildsOf({ world: realm.world, server: server || realm.server }).find((guild) => guild.id === id);
}

export const memberOf = (guild: Guild, id: number): Member | undefined =>
  guild.members.find((member) => member.id === id);

export const leaderOf = ({ members }: Guild): Member =>
  members.find(({ position }) => position === GuildPosition.EGuildPositionTypePresident) ?? members[0];

export function leftAt(person: Person): number {
  const { left } = all(person);
  bringBack(left, person.world.now, person.role.id);
  return left[person.role.id] ?? 0;
}

export type NewGuild = Pick<
  Guild,
  'name' | 'icon' | 'avatar' | 'notice' | 'inviteContent' | 'requireInfo' | 'nextApplicant'
> & {
  readonly level?: number;
  readonly stage?: number;
  readonly until?: number;
  readonly members: readonly Member[];
};

/** Founds a guild of these members. */
export function add(realm: Realm, { stage = 1, members, ...wanted }: NewGuild): Guild {
  const { now } = realm.world;
  const state = all(realm);
  const guild: Guild = {
    level: 1,
    exp: 0,
    until: now,
    ...wanted,
    id: (realm.server ?? 0) * GUILDS + ++state.count,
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

/** From now on he belongs to it. Answers which guilds have waited for him in vain. */
export function enter(realm: Realm, guild: Guild, member: Member): Guild[] {
  const state = all(realm);
  const others = Object.values(state.guilds).filter(({ applicants }) =>
    applicants.some(({ id }) => id === member.id),
  );
  for (const each of others) dropApplicant(each, member.id);
  state.homes[member.id] = guild.id;
  guild.members.push(member);
  return others;
}

export function leave(realm: Realm, guild: Guild, id: number, isOwnWish: boolean): void {
  const state = all(realm);
  delete state.homes[id];
  if (isOwnWish) state.left[id] = realm.world.now;
  guild.members.splice(guild.members.findIndex((member) => member.id === id) >>> 0, 1);
  if (!guild.members.length) {
    delete state.guilds[guild.id];
  } else if (leaderOf(guild).position !== GuildPosition.EGuildPositionTypePresident) {
    // Nobody is left without a leader: the highest takes his place, and of several the one who has been there longest.
    const heir = guild.members.reduce((best, each) => (each.position > best.position ? each : best));
    heir.position = GuildPosition.EGuildPositionTypePresident;
  }
}

export function dropApplicant(guild: Guild, id: number): void {
  guild.applicants = guild.applicants.filter((applicant) => applicant.id !== id);
}

/** A boss comes, and nobody has hurt him yet. */
export function meetBoss(boss: Boss, stage: number): void {
  delete boss.hurt[stage];
  Object.assign(boss, { stage, life: 0, maxLife: 0 });
}

export const roomIn = ({ level, members }: Guild): number =>
  (GuildLevelUpgradeLO.get(level)?.mLimit ?? 0) - members.length;

export function note(guild: Guild, playerId: number, logType: GuildLogType, dt: number) {
  const entry = { playerId, logType, dt };
  // Others may have come before him, and tell of it later.
  guild.log = [...guild.log, entry].sort((a, b) => a.dt - b.dt).slice(-MOST_LOGGED);
  return entry;
}

/** Experience raises the guild's level. */
export function addExp(guild: Guild, exp: number): void {
  guild.exp += exp;
  for (;;) {
    const need = GuildLevelUpgradeLO.get(guild.level)?.exp ?? 0;
    if (guild.exp < need || !GuildLevelUpgradeLO.get(guild.level + 1)) return;
    guild.exp -= need;
    guild.level++;
  }
}

/** What has been done from that day on. */
export const activitySince = ({ activity }: Guild, first: number): number =>
  Object.entries(activity).reduce((sum, [day, num]) => sum + (Number(day) >= first ? num : 0), 0);

/** What a member does counts for himself this week, and for his guild. */
export function addActivity(guild: Guild, member: Member, num: number, dt: number): void {
  renew(member, 'week', weekOf(dt), { activity: 0 });
  member.activity += num;
  const day = dayOf(dt);
  const recent = Object.entries(guild.activity).filter(
    ([each]) => Number(each) > day - WEEK && Number(each) <= day + 1,
  );
  guild.activity = Object.fromEntries(recent);
  guild.activity[day] = (guild.activity[day] ?? 0) + num;
}
