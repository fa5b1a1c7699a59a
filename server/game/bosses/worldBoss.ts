import { ServerBossBossLO } from '#config/table/dungeons';
import { BroadcastType } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BossInfoP_ServerBoss_S2C } from '#proxy/proto/ServerBossProto';
import { damageAt } from '#rules/boss/damage';
import { worldFights } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { openingStage } from '#rules/growth/openings';
import { own as adventureOf } from '../adventure/state';
import { announce } from '../chat/talk';
import { DAY } from '../days';
import { guildCard } from '../guild/records';
import { type Guild, guildOf } from '../guild/state';
import type { Plain } from '../handlers';
import { part } from '../part';
import { type Person, peopleOn, type Realm } from '../people/index';
import { type Period, periodAt, shared, WEEKS } from '../world/index';
import { neighboursBlows } from './neighbours';

export const own = part('ServerBoss', () => ({
  /** All that follows belongs to its boss. */
  week: 0,
  hurt: 0,
  /** What the last fight has done. */
  last: 0,
  /** So many rewards have been paid. */
  paid: 0,
  /** The day of the fights that are counted here. */
  day: 0,
  fought: 0,
  bought: 0,
  /** Bought, and not fought yet: they stay until they are. */
  more: 0,
}));

const boss = shared('ServerBoss', () => ({
  /** All damage that the boss before has taken; 0: there was none. */
  life: 0,
  /** The last week whose boss has fallen. */
  fallen: 0,
}));

/** From the first to the last of a week's days on which he is fought. */
function hoursOf({ start }: Period): { from: number; to: number } {
  const days = openDays(Feature.ServerBoss);
  return { from: start + (Math.min(...days) - 1) * DAY, to: start + Math.max(...days) * DAY };
}

export const thisWeek = ({ world }: Realm): Period => periodAt(WEEKS, world.now);

/** Until the fights of a week begin, the ranks show the last ones. */
export function rankedWeek(realm: Realm): Period {
  const week = thisWeek(realm);
  return realm.world.now < hoursOf(week).from ? periodAt(WEEKS, week.start - 1) : week;
}

/** What neighbours have done by their last visits, as everybody's part is asked for all the time. */
const known = new WeakMap<Person['role'], { readonly week: number; readonly hurt: number }>();

/** What somebody has done to the boss of a week. */
export function hurtIn(person: Person, week: Period): number {
  const state = own(person);
  if (state.week === week.number) return state.hurt;
  const before = known.get(person.role);
  if (before?.week === week.number) return before.hurt;
  const { from, to } = hoursOf(week);
  const blows = neighboursBlows(person, Feature.ServerBoss, from, Math.min(to, person.world.now));
  const hurt = blows.reduce((sum, each) => sum + each, 0);
  known.set(person.role, { week: week.number, hurt });
  return hurt;
}

const allHurt = (realm: Realm, week: Period): number =>
  peopleOn(realm).reduce((sum, person) => sum + hurtIn(person, week), 0);

/** The first boss has as much life as all who may meet him can take in their fights of a weekend. */
function firstLife(realm: Realm): number {
  const fights = worldFights() * openDays(Feature.ServerBoss).length;
  const stages = peopleOn(realm).map((person) => adventureOf(person).record);
  return stages
    .filter((stage) => stage >= openingStage(Feature.ServerBoss))
    .reduce((sum, stage) => sum + Math.round(fights * damageAt(stage)), 0);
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

/** Tells everybody who plays where somebody does how the boss stands. True: he has just fallen. */
export function tellOfBoss(person: Person): boolean {
  const state = boss(person);
  const info = bossInfo(person);
  const { number } = thisWeek(person);
  for (const player of person.world.players.values()) {
    if (player.server === person.server) player.push(new BossInfoP_ServerBoss_S2C(), { bossInfo: info });
  }
  if (info.curLife > 0 || state.fallen === number) return false;
  state.fallen = number;
  announce(person, BroadcastType.ServerBossKill, []);
  return true;
}

/** The next one has as much life as this one has been hurt. */
export function endWeek(realm: Realm, week: Period): void {
  boss(realm).life = allHurt(realm, week) || boss(realm).life;
}

interface GuildHurt {
  readonly guild: Plain<GuildBaseInfo_GameDef_S2C>;
  readonly hurt: number;
}

/** What the members of each guild have done together. */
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
