import { constAmounts } from '#config/constants';
import { ConstLO } from '#config/table/ConstLO';
import { GuildAvatarLO, GuildDailyActNumRewardLO, GuildIconLO, GuildRandomNameLO } from '#config/table/guild';
import { EntityType } from '#proxy/proto/CommonProto';
import * as GuildProto from '#proxy/proto/GuildProto';
import { GuildCondition, GuildOperationType } from '#proxy/proto/GuildProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { mayRecruit, mayWrite } from '#rules/guild/rights';
import { isGuildName, longestNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { demand, ErrorCode } from '../ErrorCode';
import { dayOf, renew } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { amountsOf, give, take } from '../game/entities';
import { renewChests } from '../game/guild/chests';
import { signIn, simulateGuild, simulateGuildInSteps, tellMembers } from '../game/guild/lives';
import { demandFree, demandPlace, foundGuild, operate, tellOthers } from '../game/guild/operations';
import {
  guildCard,
  guildDetail,
  guildStateOf,
  isEarned,
  memberRecords,
  membership,
} from '../game/guild/records';
import { readingsOf } from '../game/guild/samples';
import { activitySince, addExp, findGuild, type Guild, guildOf, guildsOf } from '../game/guild/state';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { cardOf, person, type Realm } from '../game/people/index';
import { demandHarmless, payForName } from '../game/player/names';
import { rankRows } from '../game/rankings/rankings';
import { countDeed, deeds, setDeed } from '../game/tasks/deeds';
import { asTimePasses } from '../game/world/index';
import { inTurns } from '../game/world/inTurns';

/** Contribution that members get for each sign-in. */
const SIGN_IN_REWARD = 30;
const MAX_FOUND = 20;
const MAX_INVITATION_LENGTH = 60;

const isSameName = (a: string, b: string) =>
  a.replace(/\s/g, '').toLowerCase() === b.replace(/\s/g, '').toLowerCase();

const guildReply = (player: Player) => {
  const guild = guildOf(player);
  // The guild may have accepted the player while they were offline.
  if (guild && !deeds(player, TaskDeed.JoinGuild)) setDeed(player, TaskDeed.JoinGuild, 1);
  return { playerGuild: membership(player), guildDetail: guild && guildDetail(player, guild) };
};
const detail = (player: Player, guild: Guild) => ({ guildDetail: guildDetail(player, guild) });
const cards = (realm: Realm, guilds: readonly Guild[]) => guilds.map((guild) => guildCard(realm, guild));

const isTaken = (realm: Realm, name: string): boolean =>
  guildsOf(realm).some((guild) => readingsOf(guild.name).some((known) => isSameName(known, name)));

function demandName(player: Player, name: string): void {
  demand(isGuildName(name));
  demandHarmless(name);
  demand(!isTaken(player, name), ErrorCode.NameTaken);
}

/** The first name of two words that no guild of the server has. */
function freeName(realm: Realm): string {
  const rows = GuildRandomNameLO.store.getValues();
  const names = rows.flatMap((_, shift) =>
    rows.map(({ adjective }, place) => i18n(adjective) + i18n(rows[(place + shift) % rows.length].noun)),
  );
  return names.find((name) => !isTaken(realm, name)) ?? names[0];
}

function demandNotice(notice: string, maxLength = longestNotice()): void {
  demand(notice.length <= maxLength);
  demandHarmless(notice);
}

/** Some backgrounds and emblems must be earned in the guild war. */
function demandFlag(icon: string, avatar: string, guild?: Guild): void {
  const background = GuildIconLO.store.getValues().find((row) => row.icon === icon);
  const emblem = GuildAvatarLO.store.getValues().find((row) => row.avatar === avatar);
  for (const row of [background, emblem]) {
    const isFree = row && (readJson(row.condition)[0] ?? GuildCondition.None) === GuildCondition.None;
    demand(isFree || (row && guild && isEarned(guild, row.condition)));
  }
}

function readRequirements(rules: GuildProto.CreateGuild_Guild_C2S['requireInfo']): Guild['requireInfo'] {
  const { requireFightCap = 0, agreeAll = false, requireLevel = 0 } = rules ?? {};
  demand(Number.isSafeInteger(requireFightCap) && requireFightCap >= 0);
  return { requireFightCap, agreeAll, requireLevel };
}

function* simulateGuilds(realm: Realm, guilds: readonly Guild[]): Generator<void, void> {
  for (const guild of guilds) yield* simulateGuildInSteps(realm, guild);
}

asTimePasses(function* (player) {
  const guild = guildOf(player);
  // Guilds to which the player has applied may accept the player while they are simulated.
  const guildsAppliedTo = () =>
    guildsOf(player).filter(({ applicants }) => applicants.some(({ id }) => id === player.id));
  yield* simulateGuilds(player, guild ? [guild] : guildsAppliedTo());
  renewChests(player);
});

rankRows(RankingType.RankingTypeGuild, (realm) =>
  guildsOf(realm).map((guild) => {
    const guildBaseInfo = { ...guildCard(realm, guild), originalServerId: realm.server };
    return { key: guildBaseInfo.fightCap, guildBaseInfo };
  }),
);

command('AddGuildExp', (player, extra) => addExp(demandPlace(player).guild, extra.num('num', 1000)));

/** Players who start with everything lead a guild with members and applicants. */
enrich('Guild', (player) => {
  if (guildOf(player)) return;
  const [icon, avatar] = [GuildIconLO.store.getValues()[1]?.icon, GuildAvatarLO.store.getValues()[0]?.avatar];
  const inviteContent = i18n(ConstLO.get('GuildDefaultInviteContent')?.constValue ?? '');
  const guild = foundGuild(player, {
    name: freeName(player),
    notice: inviteContent,
    inviteContent,
    icon,
    avatar,
    requireInfo: { requireFightCap: 0, agreeAll: true, requireLevel: 0 },
    level: 5,
    stage: 7,
  });
  // First some neighbours join, then others apply.
  for (const isOpen of [true, false]) {
    guild.requireInfo.agreeAll = isOpen;
    guild.nextApplicant = player.world.now - (isOpen ? 350 : 200);
    simulateGuild(player, guild);
  }
});

export default handlers(GuildProto, {
  GetPlayerGuild: guildReply,

  async GetGuildList(player) {
    await inTurns(player.world, simulateGuilds(player, guildsOf(player)));
    return { guildList: cards(player, guildsOf(player)) };
  },

  /** Clients may show the first guild only: the one with exactly this name. */
  SearchGuild(player, { key }) {
    const wanted = key.trim().toLowerCase();
    const found = guildsOf(player).filter(({ name }) =>
      readingsOf(name).some((known) => known.toLowerCase().includes(wanted)),
    );
    const isExact = ({ name }: Guild) => readingsOf(name).some((known) => isSameName(known, wanted));
    found.sort((a, b) => Number(isExact(b)) - Number(isExact(a)));
    return { guildList: cards(player, found.slice(0, MAX_FOUND)) };
  },

  GetApplyGuild: (player) => ({
    guildList: cards(
      player,
      guildsOf(player).filter(({ applicants }) => applicants.some(({ id }) => id === player.id)),
    ),
  }),

  CreateGuild(player, { name, icon, avatar, requireInfo, notice, inviteContent }) {
    demandFree(player);
    demandName(player, name);
    demandNotice(notice);
    demandNotice(inviteContent, MAX_INVITATION_LENGTH);
    demandFlag(icon, avatar);
    const rules = readRequirements(requireInfo);
    const clientCost = take(player, constAmounts('CreateGuildCosts'));
    // Tells the officers of the guilds that the player has applied to.
    operate(player, GuildOperationType.CancelAll, 0);
    foundGuild(player, { name, icon, avatar, requireInfo: rules, notice, inviteContent });
    setDeed(player, TaskDeed.CreateAndApplyGuild, 1);
    return { ...guildReply(player), clientCost };
  },

  GuildOperation(player, { operationType, id }) {
    const operation = operationType as GuildOperationType;
    operate(player, operation, id);
    // Players who apply or withdraw get the result as a pushed message.
    const isOutside = [
      GuildOperationType.Join,
      GuildOperationType.CancelJoin,
      GuildOperationType.CancelAll,
    ].includes(operation);
    return isOutside ? {} : guildReply(player);
  },

  GetMemberList(player) {
    const guild = guildOf(player);
    return { memberList: guild ? memberRecords(player, guild) : [] };
  },

  GetGuildMemberList(player, { guildId }) {
    const guild = findGuild(player, guildId);
    return { memberList: guild ? memberRecords(player, guild) : [] };
  },

  /** The clients of all members send this. Those who can't accept applicants get an empty list. */
  GetApplyList(player) {
    const { position } = membership(player);
    const applicants = mayRecruit(position) ? (guildOf(player)?.applicants ?? []) : [];
    return {
      applyList: applicants.flatMap(({ id, dt }) => {
        const applicant = person(player.world, id);
        return applicant ? { baseInfo: cardOf(applicant), applyDt: dt } : [];
      }),
    };
  },

  GetGuildActionLogL: (player) => ({ logL: guildOf(player)?.log ?? [] }),

  GuildDevote(player) {
    const { guild, member } = demandPlace(player);
    const state = guildStateOf(player);
    demand(renew(state, 'signed', dayOf(player.world.now)));
    signIn(player, guild, member, player.world.now);
    tellMembers(player, guild);
    countDeed(player, TaskDeed.GuildDevoteTimes);
    setDeed(player, TaskDeed.GuildLevel, guild.level);
    const clientReward = give(player, [
      [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDevote, SIGN_IN_REWARD],
    ]);
    return { playerGuild: membership(player), clientReward };
  },

  GetDailyActNumReward(player, { code }) {
    const { guild } = demandPlace(player);
    const row = GuildDailyActNumRewardLO.get(code);
    // Midnight may have overtaken the request.
    renewChests(player);
    const { day, claimed } = guildStateOf(player);
    demand(row && !claimed.includes(code) && activitySince(guild, day) >= row.actNum);
    claimed.push(code);
    return { playerGuild: membership(player), clientReward: give(player, amountsOf(row.rewards)) };
  },

  ChangeName(player, { name }) {
    const { guild } = demandPlace(player, mayWrite);
    demandName(player, name);
    const clientCost = payForName(player, 'ModiyGuildNameCosts');
    guild.name = name;
    tellOthers(player, guild);
    return { ...detail(player, guild), clientCost };
  },

  SetNotice(player, { notice }) {
    const { guild } = demandPlace(player, mayWrite);
    demandNotice(notice);
    guild.notice = notice;
    tellOthers(player, guild);
    return detail(player, guild);
  },

  ModifyRequire(player, { requireInfo, inviteContent }) {
    const { guild } = demandPlace(player, mayRecruit);
    demandNotice(inviteContent, MAX_INVITATION_LENGTH);
    guild.requireInfo = readRequirements(requireInfo);
    guild.inviteContent = inviteContent;
    tellOthers(player, guild);
    return detail(player, guild);
  },

  ChangeAvatar(player, { icon, avatar }) {
    const { guild } = demandPlace(player, mayRecruit);
    demandFlag(icon, avatar, guild);
    Object.assign(guild, { icon, avatar });
    tellOthers(player, guild);
    return detail(player, guild);
  },

  GetGuildBaseInfo(player, { guildId }) {
    const guild = findGuild(player, guildId);
    return { info: guild && guildCard(player, guild) };
  },

  GetMultiGuildBaseInfos: (player, { guildIds }) => ({
    baseInfos: cards(
      player,
      [...new Set(guildIds)].flatMap((id) => findGuild(player, id) ?? []),
    ),
  }),
});
