import { Feature } from '#proxy/proto/CommonProto';
import { GuildLogType, GuildPosition, GuildUpdateType } from '#proxy/proto/GuildProto';
import { isNeighbour } from '../../accounts/Accounts';
import { adventureOf } from '../adventure/state';
import { neighboursBlows } from '../bosses/neighbours';
import { DAY, dayOf, isCurrent } from '../days';
import { type Person, peopleOn, peopleOnlineAt, person, type Realm, visitsOf, zealOf } from '../people/index';
import { bossOf, strike, tellOfBoss } from './boss';
import { idsOf, tell, tellLog } from './records';
import {
  addActivity,
  addExp,
  dropApplicant,
  enter,
  type Guild,
  guildOf,
  leaderOf,
  type Member,
  newMember,
  note,
  roomIn,
} from './state';
import { cheer, greet } from './talk';

/** Guild experience for a member's sign-in. */
const SIGN_IN_EXP = 20;
/** Activity points for a sign-in, and for each fight with the boss. */
const ACTIVITY = 10;
/** Seconds until a simulated leader answers an application. */
const ANSWER_DELAY = 20;
/** Seconds of a guild's past that are simulated in one step. */
const STEP = DAY / 4;
/** Seconds from a guild's founding to the first neighbour's application. */
export const FIRST_APPLICANT = 15;
/** Seconds between applications while a guild has fewer than `SMALL_GUILD` members and applicants, and later. */
const [SMALL_GUILD_INTERVAL, APPLICANT_INTERVAL] = [60, 600];
const SMALL_GUILD = 10;
/** Number of members and applicants from which on no neighbour applies. */
const MAX_APPLIED = 20;
/** Seconds within which guild mates congratulate. */
const CHEER_WINDOW = 60;
/** Minimum eagerness of neighbours who apply. */
const MIN_ZEAL = 0.6;
/** Number of neighbours nearest to the leader's stage of whom one applies. */
const CANDIDATES = 20;

/** Signs a member in: adds experience and activity to the guild, and an entry to its log. */
export function signIn(realm: Realm, guild: Guild, member: Member, dt: number): void {
  member.signed = dayOf(dt);
  addExp(guild, SIGN_IN_EXP);
  addActivity(guild, member, ACTIVITY, dt);
  tellLog(realm, guild, note(guild, member.id, GuildLogType.Devote, dt));
}

/** Makes a person a member, and notifies the guild and those that the person had also applied to. */
export function join(realm: Realm, guild: Guild, id: number, dt = realm.world.now): void {
  for (const other of enter(realm, guild, newMember(id, dt))) tellJudges(realm, other);
  tellLog(realm, guild, note(guild, id, GuildLogType.Join, dt));
  tellMembers(realm, guild);
  const newcomer = person(realm.world, id);
  if (newcomer && !isNeighbour(id)) greet(newcomer, guild);
}

/** Makes the clients of all members fetch the guild's data again. */
export const tellMembers = (realm: Realm, guild: Guild): void =>
  tell(realm, idsOf(guild), GuildUpdateType.Base);

export function apply(realm: Realm, guild: Guild, id: number, dt = realm.world.now): void {
  guild.applicants.push({ id, dt });
  tellJudges(realm, guild);
}

/** Notifies the officers that the list of applicants has changed. */
export const tellJudges = (realm: Realm, guild: Guild): void =>
  tell(realm, idsOf(guild, GuildPosition.EGuildPositionTypePresbyter), GuildUpdateType.Apply);

/** Counts a member's fight with the boss. The caller sends the boss's new state with `tellOfBoss`. */
export function hitBoss(realm: Realm, guild: Guild, member: Member, damage: number, dt: number): void {
  if (!damage) return;
  const { maxLife, life } = bossOf(realm, guild);
  const wasHalf = life <= maxLife / 2;
  const hasFallen = strike(realm, guild, member.id, damage);
  addActivity(guild, member, ACTIVITY, dt);
  if (realm.world.now - dt < CHEER_WINDOW) cheer(realm, guild, { wasHalf, hasFallen });
}

/** Simulates what a guild's neighbours have done since the last call. */
export function simulateGuild(realm: Realm, guild: Guild): void {
  for (const _ of simulateGuildInSteps(realm, guild));
}

/** `simulateGuild` in steps for `inTurns`, as months may have passed. The state is consistent after each step. */
export function* simulateGuildInSteps(realm: Realm, guild: Guild): Generator<void, void> {
  const { now } = realm.world;
  const { stage } = guild.boss;
  const before = guild.until;
  while (guild.members.length && guild.until < now - STEP) {
    const end = guild.until + STEP;
    letCome(realm, guild, end);
    guild.until = end;
    yield;
  }
  // The last member may have left since the caller listed the guilds, or during a pause above.
  if (!guild.members.length) return;
  letCome(realm, guild, now);
  if (guild.until === before) return;
  tellOfBoss(realm, guild, stage);
  tellMembers(realm, guild);
}

/** Lets the neighbours who were online up to `until` sign in and fight the boss. */
function letCome(realm: Realm, guild: Guild, until: number): void {
  const visits = guild.members.flatMap((member) => {
    const who = person(realm.world, member.id);
    const since = Math.max(guild.until, member.since);
    return who ? visitsOf(who, since, until).map((dt) => ({ who, member, dt })) : [];
  });
  if (visits.length) guild.until = until;
  for (const { who, member, dt } of visits.sort((a, b) => a.dt - b.dt)) {
    letJoin(realm, guild, dt);
    if (!isCurrent(member, 'signed', dayOf(dt))) signIn(realm, guild, member, dt);
    const [damage = 0] = neighboursBlows(who, Feature.GuildTranscript, dt - 1, dt);
    hitBoss(realm, guild, member, damage, dt);
  }
  letJoin(realm, guild, until);
}

/** Handles the applications up to `until`. */
function letJoin(realm: Realm, guild: Guild, until: number): void {
  letApply(realm, guild, until);
  if (isNeighbour(leaderOf(guild).id)) letJudge(realm, guild, until);
}

/** Lets neighbours apply to guilds that players have founded. */
function letApply(realm: Realm, guild: Guild, now: number): void {
  const counted = () => guild.members.length + guild.applicants.length;
  while (guild.nextApplicant !== undefined && guild.nextApplicant <= now) {
    const dt = guild.nextApplicant;
    const isFull = counted() >= MAX_APPLIED || roomIn(guild) <= 0;
    const applicant = isFull ? undefined : applicantFor(realm, guild, dt);
    if (applicant && guild.requireInfo.agreeAll) join(realm, guild, applicant.role.id, dt);
    else if (applicant) apply(realm, guild, applicant.role.id, dt);
    // Without an applicant the interval starts now: when a place becomes free, the next one doesn't follow at once.
    guild.nextApplicant =
      (applicant ? dt : now) + (counted() < SMALL_GUILD ? SMALL_GUILD_INTERVAL : APPLICANT_INTERVAL);
  }
}

/** A neighbour without a guild who is online and near the leader's stage. */
function applicantFor(realm: Realm, guild: Guild, dt: number): Person | undefined {
  const leader = person(realm.world, leaderOf(guild).id);
  const stage = leader ? adventureOf(leader).record : 0;
  const asked = new Set([...guild.refused, ...guild.applicants.map(({ id }) => id)]);
  const isFree = (who: Person) =>
    isNeighbour(who.role.id) &&
    zealOf(who) > MIN_ZEAL &&
    !asked.has(who.role.id) &&
    who.role.fightCap >= guild.requireInfo.requireFightCap &&
    !guildOf(who);
  const near = peopleOn(realm)
    .map((who) => ({ who, apart: Math.abs(adventureOf(who).record - stage) }))
    .sort((a, b) => a.apart - b.apart);
  const like: Person[] = [];
  for (const { who } of near) if (like.length < CANDIDATES && isFree(who)) like.push(who);
  return peopleOnlineAt(like, dt)[0];
}

/** Lets a simulated leader accept applicants while there is room. */
function letJudge(realm: Realm, guild: Guild, now: number): void {
  for (const { id, dt } of guild.applicants.filter((each) => each.dt + ANSWER_DELAY <= now)) {
    if (roomIn(guild) <= 0) return;
    dropApplicant(guild, id);
    join(realm, guild, id, dt + ANSWER_DELAY);
  }
}
