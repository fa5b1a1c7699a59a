import { ServerBossBossLO } from '#config/table/dungeons';
import { BroadcastType } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BossInfoP_ServerBoss_S2C } from '#proxy/proto/ServerBossProto';
import { damageAt } from '#rules/boss/damage';
import { worldFights } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { adventureOf, hasOpened } from '../adventure/state';
import { announce } from '../chat/talk';
import { DAY } from '../days';
import { guildCard } from '../guild/records';
import { type Guild, guildOf } from '../guild/state';
import type { Plain } from '../handlers';
import { part } from '../part';
import { type Person, peopleOn, type Realm } from '../people/index';
import { type Period, periodAt, shared, WEEKS } from '../world/index';
import { neighboursBlows } from './neighbours';

export const worldBossOf = part('ServerBoss', () => ({
  /** Week that `hurt`, `last` and `paid` belong to. */
  week: 0,
  /** The player's total damage. */
  hurt: 0,
  /** Id of the player's guild at the last fight, or 0. */
  guildId: 0,
  /** Damage of the last fight. */
  last: 0,
  /** Number of damage rewards paid. */
  paid: 0,
}));

const boss = shared('ServerBoss', () => ({
  /** The boss's maximum life: all damage that the last boss took. 0 until the first boss is met. */
  life: 0,
  /** The last week in which the boss was defeated. */
  fallen: 0,
}));

/** When the boss's fights of a week begin and end. */
function fightTimesOf({ start }: Period): { from: number; to: number } {
  const days = openDays(Feature.ServerBoss);
  return { from: start + (Math.min(...days) - 1) * DAY, to: start + Math.max(...days) * DAY };
}

export const thisWeek = ({ world }: Realm): Period => periodAt(WEEKS, world.now);

/** The week that the rankings show: the last one until this week's fights begin. */
export function rankedWeek(realm: Realm): Period {
  const week = thisWeek(realm);
  return realm.world.now < fightTimesOf(week).from ? periodAt(WEEKS, week.start - 1) : week;
}

/** Cached damage of neighbours, which is asked for often. Their role object is replaced with each visit. */
const damageCache = new WeakMap<Person['role'], { readonly week: number; readonly hurt: number }>();

/** A player's total damage to the boss of a week. */
export function hurtIn(person: Person, week: Period): number {
  const state = worldBossOf(person);
  if (state.week === week.number) return state.hurt;
  const before = damageCache.get(person.role);
  if (before?.week === week.number) return before.hurt;
  const { from, to } = fightTimesOf(week);
  const blows = neighboursBlows(person, Feature.ServerBoss, from, Math.min(to, person.world.now));
  const hurt = blows.reduce((sum, each) => sum + each, 0);
  damageCache.set(person.role, { week: week.number, hurt });
  return hurt;
}

const allHurt = (realm: Realm, week: Period): number =>
  peopleOn(realm).reduce((sum, person) => sum + hurtIn(person, week), 0);

/** Life of the very first boss: the damage that all who can fight it would do in one week. */
function firstLife(realm: Realm): number {
  const fights = worldFights() * openDays(Feature.ServerBoss).length;
  return peopleOn(realm)
    .filter((person) => hasOpened(person, Feature.ServerBoss))
    .reduce((sum, person) => sum + Math.round(fights * damageAt(adventureOf(person).record)), 0);
}

export function bossInfo(realm: Realm) {
  const state = boss(realm);
  state.life ||= firstLife(realm);
  const week = thisWeek(realm);
  const maxLife = Math.max(1, state.life);
  return {
    code: (week.number % ServerBossBossLO.store.length) + 1,
    maxLife,
    curLife: Math.max(0, maxLife - allHurt(realm, week)),
  };
}

/**
 * Sends the boss's life to those online players of a person's server who can fight it. Returns whether the boss was
 * just defeated.
 */
export function tellOfBoss(person: Person): boolean {
  const state = boss(person);
  const info = bossInfo(person);
  const { number } = thisWeek(person);
  for (const player of person.world.players.values()) {
    if (player.server === person.server && hasOpened(player, Feature.ServerBoss))
      player.push(new BossInfoP_ServerBoss_S2C(), { bossInfo: info });
  }
  if (info.curLife > 0 || state.fallen === number) return false;
  state.fallen = number;
  announce(person, BroadcastType.ServerBossKill, []);
  return true;
}

/** Ends a week: the next boss's life is the damage that this one took. */
export function endWeek(realm: Realm, week: Period): void {
  boss(realm).life = allHurt(realm, week) || boss(realm).life;
}

interface GuildHurt {
  readonly guild: Plain<GuildBaseInfo_GameDef_S2C>;
  readonly hurt: number;
}

/** Total damage by guild, the highest first. */
export function guildsIn(realm: Realm, week: Period): GuildHurt[] {
  const guilds = new Map<Guild, number>();
  for (const person of peopleOn(realm)) {
    const guild = guildOf(person);
    const hurt = guild ? hurtIn(person, week) : 0;
    if (guild && hurt) guilds.set(guild, hurt + (guilds.get(guild) ?? 0));
  }
  return [...guilds]
    .sort(([, a], [, b]) => b - a)
    .map(([guild, hurt]) => ({ guild: guildCard(realm, guild), hurt }));
}
