import { GuildAvatarLO, GuildIconLO, GuildLevelUpgradeLO } from '#config/table/guild';
import {
  GuildActionLogP_Guild_S2C,
  GuildCondition,
  GuildPosition,
  GuildUpdateP_Guild_S2C,
  type GuildUpdateType,
} from '#proxy/proto/GuildProto';
import { readJson } from '#runtime/readJson';
import { gameServers } from '../../channel';
import { dayOf, isCurrent, weekdayOf, weekOf } from '../days';
import { part } from '../part';
import { addToCards, cardOf, type Person, person, type Realm } from '../people/index';
import {
  activitySince,
  type Guild,
  guildOf,
  leaderOf,
  leftAt,
  type Member,
  memberOf,
  serverOfGuild,
} from './state';

/** A player's own data, which is kept when the guild changes. */
export const guildStateOf = part('Guild', () => ({
  /** Day of the last sign-in. A new guild allows no second one on the same day. */
  signed: 0,
  /** The player's last day in the game. */
  day: 0,
  /** Codes of the activity chests opened on that day. */
  claimed: [] as number[],
}));

/** Seconds for which a guild's strength is cached. */
const STRENGTH_LIFETIME = 60;
const strengths = new WeakMap<Guild, { readonly at: number; readonly num: number; readonly sum: number }>();

function strengthOf({ world }: Realm, guild: Guild): number {
  const { length } = guild.members;
  const known = strengths.get(guild);
  if (known && known.num === length && world.now < known.at + STRENGTH_LIFETIME) return known.sum;
  const sum = guild.members.reduce((all, { id }) => all + (person(world, id)?.role.fightCap ?? 0), 0);
  strengths.set(guild, { at: world.now, num: length, sum });
  return sum;
}

/** A guild's public data. */
export function guildCard(realm: Realm, guild: Guild) {
  const { id, name, avatar, icon, level, members, notice, requireInfo, inviteContent } = guild;
  const leader = leaderOf(guild);
  const serverId = serverOfGuild(id);
  return {
    id,
    name,
    avatar,
    icon,
    level,
    notice,
    requireInfo,
    inviteContent,
    num: members.length,
    fightCap: strengthOf(realm, guild),
    presidentId: leader.id,
    presidentName: person(realm.world, leader.id)?.role.name,
    serverId,
    serverName: gameServers.find((server) => server.id === serverId)?.name,
  };
}
/** Public data cached for one second, as long lists of players contain the same few guilds. */
const cardCache = new WeakMap<Guild, { readonly at: number; readonly card: ReturnType<typeof guildCard> }>();
addToCards((who) => {
  const guild = guildOf(who);
  if (!guild) return {};
  const { now } = who.world;
  const known = cardCache.get(guild);
  if (known?.at === now) return { guild: known.card };
  const card = guildCard(who, guild);
  cardCache.set(guild, { at: now, card });
  return { guild: card };
});

/** Whether a guild has earned a ground or an emblem by its best rank in the guild war. */
export function isEarned(guild: Guild, condition: GuildIconLO['condition']): boolean {
  const [kind = GuildCondition.None, rank = 0] = readJson(condition);
  return kind === GuildCondition.GuildWarRank && guild.honour !== undefined && guild.honour.rank <= rank;
}
const earned = (guild: Guild, rows: readonly (GuildIconLO | GuildAvatarLO)[]) =>
  rows.filter(({ condition }) => isEarned(guild, condition)).map(({ id }) => ({ id, dt: guild.honour?.dt }));

/** A guild's data for its members. */
export function guildDetail(realm: Realm, guild: Guild) {
  const today = dayOf(realm.world.now);
  const monday = today - weekdayOf(realm.world.now) + 1;
  return {
    guild: guildCard(realm, guild),
    // Members still earn experience at the last level, where the bar stays full.
    exp: Math.min(guild.exp, GuildLevelUpgradeLO.get(guild.level)?.exp ?? 0),
    dailyActNum: activitySince(guild, today),
    weekActNum: activitySince(guild, monday),
    lSeventAct: activitySince(guild, today - 6),
    exIcons: earned(guild, GuildIconLO.store.getValues()),
    exAvatars: earned(guild, GuildAvatarLO.store.getValues()),
  };
}

/** A player's membership. Without a guild it still tells when the player left the last one. */
export function membership(player: Person) {
  const guild = guildOf(player);
  const member = guild && memberOf(guild, player.role.id);
  const today = dayOf(player.world.now);
  const state = guildStateOf(player);
  return {
    guildId: guild?.id ?? 0,
    lastQuitGuildDt: leftAt(player),
    position: member?.position ?? GuildPosition.EGuildPositionTypeNone,
    hDevoteTimes: isCurrent(state, 'signed', today) ? 1 : 0,
    dailyActNumTargeted: isCurrent(state, 'day', today) ? state.claimed : [],
    weekActNum: member && activityOf(player, member),
  };
}

const activityOf = ({ world }: Realm, member: Member): number =>
  isCurrent(member, 'week', weekOf(world.now)) ? member.activity : 0;

export const memberRecords = (realm: Realm, guild: Guild) =>
  guild.members.flatMap((member) => {
    const who = person(realm.world, member.id);
    if (!who) return [];
    return { baseInfo: cardOf(who), position: member.position, weekActNum: activityOf(realm, member) };
  });

/** Makes the clients of these players fetch a part of the guild's data again. */
export function tell({ world }: Realm, ids: Iterable<number>, updateType: GuildUpdateType): void {
  for (const id of ids) world.tell(id, new GuildUpdateP_Guild_S2C(), { updateType });
}

/** Ids of the members with at least this position. */
export const idsOf = ({ members }: Guild, least = GuildPosition.EGuildPositionTypeOridinary): number[] =>
  members.filter(({ position }) => position >= least).map(({ id }) => id);

export function tellLog({ world }: Realm, guild: Guild, log: Guild['log'][number]): void {
  for (const id of idsOf(guild)) world.tell(id, new GuildActionLogP_Guild_S2C(), { log });
}
