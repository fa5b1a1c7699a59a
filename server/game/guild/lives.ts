import { Feature } from '#proxy/proto/CommonProto';
import { GuildLogType, GuildPosition, GuildUpdateType } from '#proxy/proto/GuildProto';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { own as adventureOf } from '../adventure/state';
import { neighboursBlows } from '../bosses/neighbours';
import { bringBack, DAY, dayOf, goesOn } from '../days';
import { type Person, peopleOn, person, type Realm, visitsOf, whoWasThere, zealOf } from '../people/index';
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

/** What a sign-in adds to the guild's experience, and what that and each blow to the boss count for its activity. */
export const SIGN_IN_EXP = 20;
export const ACTIVITY = 10;
/** Who leads a guild looks at those who want to join after so many seconds. */
const JUDGED_AFTER = 20;
/** What happened in so much time is made up for at once. */
const STEP = DAY / 4;
/** After the founding, while the guild is small, and later. */
export const FIRST_APPLICANT = 15;
const [SMALL, SOON] = [10, 60];
const [ENOUGH, SELDOM] = [20, 600];
/** Nobody cheers later. */
const FRESH = 60;
/** Who wants to join plays at least so eagerly. */
const EAGER = 0.6;
/** One of so many who suit a guild. */
const NEAREST = 20;

/** A member has signed in: for the log, the guild's experience and its activity. */
export function signIn(realm: Realm, guild: Guild, member: Member, dt: number): void {
  member.signed = dayOf(dt);
  addExp(guild, SIGN_IN_EXP);
  addActivity(guild, member, ACTIVITY, dt);
  tellLog(realm, guild, note(guild, member.id, GuildLogType.Devote, dt));
}

/** Somebody has become a member. */
export function join(realm: Realm, guild: Guild, id: number, dt = realm.world.now): void {
  for (const other of enter(realm, guild, newMember(id, dt))) tellJudges(realm, other);
  tellLog(realm, guild, note(guild, id, GuildLogType.Join, dt));
  tellMembers(realm, guild);
  const newcomer = person(realm.world, id);
  if (newcomer && id > LAST_NEIGHBOUR) greet(newcomer, guild);
}

/** Their clients ask for the guild's record: how many belong to it, and what they have done for it. */
export const tellMembers = (realm: Realm, guild: Guild): void =>
  tell(realm, idsOf(guild), GuildUpdateType.Base);

export function apply(realm: Realm, guild: Guild, id: number, dt = realm.world.now): void {
  guild.applicants.push({ id, dt });
  tellJudges(realm, guild);
}

/** Somebody wants to join, or doesn't any more. */
export const tellJudges = (realm: Realm, guild: Guild): void =>
  tell(realm, idsOf(guild, GuildPosition.EGuildPositionTypePresbyter), GuildUpdateType.Apply);

/** A member has fought the boss. Whoever calls it tells the others. */
export function hitBoss(realm: Realm, guild: Guild, member: Member, damage: number, dt: number): void {
  if (!damage) return;
  const { maxLife, life } = bossOf(realm, guild);
  const wasHalf = life <= maxLife / 2;
  const hasFallen = strike(realm, guild, member.id, damage);
  addActivity(guild, member, ACTIVITY, dt);
  if (realm.world.now - dt < FRESH) cheer(realm, guild, { wasHalf, hasFallen });
}

/** All that a guild's neighbours have done since somebody last looked. */
export function letLive(realm: Realm, guild: Guild): void {
  for (const _ of livesOn(realm, guild));
}

/** The same, step by step: nobody may have looked for months. Whoever looks meanwhile finds it whole. */
export function* livesOn(realm: Realm, guild: Guild): Generator<void, void> {
  const { now } = realm.world;
  bringBack(guild, now, 'until', 'nextApplicant');
  const { stage } = guild.boss;
  const before = guild.until;
  while (guild.until < now - STEP) {
    const end = guild.until + STEP;
    letCome(realm, guild, end);
    guild.until = end;
    yield;
  }
  letCome(realm, guild, now);
  if (guild.until === before) return;
  tellOfBoss(realm, guild, stage);
  tellMembers(realm, guild);
}

/** Whoever has come to the guild until then has signed in and hit the boss. */
function letCome(realm: Realm, guild: Guild, until: number): void {
  const visits = guild.members.flatMap((member) => {
    const who = person(realm.world, member.id);
    const since = Math.max(guild.until, member.since);
    return who ? visitsOf(who, since, until).map((dt) => ({ who, member, dt })) : [];
  });
  if (visits.length) guild.until = until;
  for (const { who, member, dt } of visits.sort((a, b) => a.dt - b.dt)) {
    letJoin(realm, guild, dt);
    if (!goesOn(member, 'signed', dayOf(dt))) signIn(realm, guild, member, dt);
    const [damage = 0] = neighboursBlows(who, Feature.GuildTranscript, dt - 1, dt);
    hitBoss(realm, guild, member, damage, dt);
  }
  letJoin(realm, guild, until);
}

/** Who has come to the guild until then. */
function letJoin(realm: Realm, guild: Guild, until: number): void {
  letApply(realm, guild, until);
  if (leaderOf(guild).id <= LAST_NEIGHBOUR) letJudge(realm, guild, until);
}

/** Neighbours ask to be taken into the guilds that players have founded. */
function letApply(realm: Realm, guild: Guild, now: number): void {
  const counted = () => guild.members.length + guild.applicants.length;
  while (guild.nextApplicant !== undefined && guild.nextApplicant <= now) {
    const dt = guild.nextApplicant;
    const isFull = counted() >= ENOUGH || roomIn(guild) <= 0;
    const applicant = isFull ? undefined : applicantFor(realm, guild, dt);
    if (applicant && guild.requireInfo.agreeAll) join(realm, guild, applicant.role.id, dt);
    else if (applicant) apply(realm, guild, applicant.role.id, dt);
    // Who has sent somebody away needn't see the next one at once.
    guild.nextApplicant = (applicant ? dt : now) + (counted() < SMALL ? SOON : SELDOM);
  }
}

/** Of those who have no guild and are most like its leader, the first who is there. */
function applicantFor(realm: Realm, guild: Guild, dt: number): Person | undefined {
  const leader = person(realm.world, leaderOf(guild).id);
  const stage = leader ? adventureOf(leader).record : 0;
  const asked = new Set([...guild.refused, ...guild.applicants.map(({ id }) => id)]);
  const isFree = (who: Person) =>
    who.role.id <= LAST_NEIGHBOUR &&
    zealOf(who) > EAGER &&
    !asked.has(who.role.id) &&
    who.role.fightCap >= guild.requireInfo.requireFightCap &&
    !guildOf(who);
  const near = peopleOn(realm)
    .map((who) => ({ who, apart: Math.abs(adventureOf(who).record - stage) }))
    .sort((a, b) => a.apart - b.apart);
  const like: Person[] = [];
  for (const { who } of near) if (like.length < NEAREST && isFree(who)) like.push(who);
  return whoWasThere(like, dt)[0];
}

/** Neighbours who lead a guild take everybody for whom there is room. */
function letJudge(realm: Realm, guild: Guild, now: number): void {
  for (const { id, dt } of guild.applicants.filter((each) => each.dt + JUDGED_AFTER <= now)) {
    if (roomIn(guild) <= 0) return;
    dropApplicant(guild, id);
    join(realm, guild, id, dt + JUDGED_AFTER);
  }
}
