import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  GuildBaseInfo_GameDef_S2C,
  GuildRequireInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

export * from './guild/kinds';

const detailed = { err: optional(1, 'int64'), guildDetail: optional(2, () => GuildDetail_Guild_S2C) };

const joined = {
  err: optional(1, 'int64'),
  playerGuild: optional(2, () => PlayerGuild_Guild_S2C),
  guildDetail: optional(3, () => GuildDetail_Guild_S2C),
};

const listed = { err: optional(1, 'int64'), guildList: repeated(2, () => GuildBaseInfo_GameDef_S2C) };

const members = { err: optional(1, 'int64'), memberList: repeated(2, () => GuildMember_Guild_S2C) };

const guild = { guildId: optional(1, 'uint32') };

/** A player who has applied for membership. */
export class Apply_Guild_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** Server time in seconds. */
  applyDt: optional(2, 'int64'),
}) {}

/** The player's own guild. */
export class GuildDetail_Guild_S2C extends message({
  guild: optional(1, () => GuildBaseInfo_GameDef_S2C),
  /** Experience within the current level. */
  exp: optional(2, 'uint64'),
  lModifyDt: optional(3, 'int64'),
  dailyActNum: optional(4, 'uint32'),
  weekActNum: optional(5, 'uint32'),
  fund: optional(6, 'uint32'),
  lSeventAct: optional(7, 'uint32'),
  /** Backgrounds and symbols for the emblem that the guild has earned. */
  exIcons: repeated(8, () => GuildAvatarIconEx_Guild_S2C),
  exAvatars: repeated(9, () => GuildAvatarIconEx_Guild_S2C),
}) {}

/** The player's membership. */
export class PlayerGuild_Guild_S2C extends message({
  /** 0: none. */
  guildId: optional(1, 'uint32'),
  /** Server time in seconds. */
  lastQuitGuildDt: optional(2, 'int64'),
  /** `EGuildPositionType_Guild_Enum` */
  position: optional(3, 'uint32'),
  /** Today's sign-ins. */
  hDevoteTimes: optional(4, 'uint32'),
  skill: optional(7, 'string'),
  dailyActNumTargeted: repeated(8, 'uint32'),
  weekActNum: optional(9, 'uint32'),
}) {}

export class GuildMember_Guild_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** `EGuildPositionType_Guild_Enum` */
  position: optional(2, 'uint32'),
  weekActNum: optional(3, 'uint32'),
}) {}

export class GetPlayerGuild_Guild_C2S extends message({}) {}

export class GetPlayerGuildR_Guild_S2C extends message(joined) {}

export class GetGuildList_Guild_C2S extends message({}) {}

export class GetGuildListR_Guild_S2C extends message(listed) {}

export class SetNotice_Guild_C2S extends message({ notice: optional(1, 'string') }) {}

export class SetNoticeR_Guild_S2C extends message(detailed) {}

export class GuildOperation_Guild_C2S extends message({
  /** `EGuildOperationType_Guild_Enum` */
  operationType: optional(1, 'uint32'),
  /** The guild to join, else the player concerned. */
  id: optional(2, 'int64'),
}) {}

export class GuildOperationR_Guild_S2C extends message(joined) {}

/** The daily sign-in. */
export class GuildDevote_Guild_C2S extends message({}) {}

export class GuildDevoteR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  playerGuild: optional(2, () => PlayerGuild_Guild_S2C),
  clientReward: optional(4, () => SClientReward_GameDef_S2C),
}) {}

export class SearchGuild_Guild_C2S extends message({ key: optional(1, 'string') }) {}

export class SearchGuildR_Guild_S2C extends message(listed) {}

export class CreateGuild_Guild_C2S extends message({
  name: optional(1, 'string'),
  avatar: optional(2, 'string'),
  icon: optional(3, 'string'),
  requireInfo: optional(4, () => GuildRequireInfo_GameDef_S2C),
  notice: optional(5, 'string'),
  inviteContent: optional(6, 'string'),
}) {}

export class CreateGuildR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  playerGuild: optional(2, () => PlayerGuild_Guild_S2C),
  guildDetail: optional(3, () => GuildDetail_Guild_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

export class GetMemberList_Guild_C2S extends message({}) {}

export class GetMemberListR_Guild_S2C extends message(members) {}

/** Asks which guilds the player wants to join. */
export class GetApplyGuild_Guild_C2S extends message({}) {}

export class GetApplyGuildR_Guild_S2C extends message(listed) {}

/** Asks who wants to join the player's guild. */
export class GetApplyList_Guild_C2S extends message({}) {}

export class GetApplyListR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  applyList: repeated(2, () => Apply_Guild_S2C),
}) {}

export class ChangeAvatar_Guild_C2S extends message({
  avatar: optional(1, 'string'),
  icon: optional(2, 'string'),
}) {}

export class ChangeAvatarR_Guild_S2C extends message(detailed) {}

/** Something has changed, and the client has to ask for the new data. */
export class GuildUpdateP_Guild_S2C extends message({
  /** `EGuildUpdateType_Guild_Enum` */
  updateType: optional(1, 'uint32'),
}) {}

/** Posts an invitation for all players in the chat. */
export class SendJoinGuildInvitation_Guild_C2S extends message({}) {}

export class SendJoinGuildInvitationR_Guild_S2C extends message({ err: optional(1, 'int64') }) {}

export class GetGuildBaseInfo_Guild_C2S extends message(guild) {}

export class GetGuildBaseInfoR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  info: optional(2, () => GuildBaseInfo_GameDef_S2C),
}) {}

export class ChangeName_Guild_C2S extends message({ name: optional(1, 'string') }) {}

export class ChangeNameR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  guildDetail: optional(2, () => GuildDetail_Guild_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

export class GetMultiGuildBaseInfos_Guild_C2S extends message({ guildIds: repeated(1, 'uint32') }) {}

export class GetMultiGuildBaseInfosR_Guild_S2C extends message({
  err: optional(1, 'uint32'),
  baseInfos: repeated(2, () => GuildBaseInfo_GameDef_S2C),
}) {}

/** Changes the conditions for joining and the text of the invitation. */
export class ModifyRequire_Guild_C2S extends message({
  requireInfo: optional(1, () => GuildRequireInfo_GameDef_S2C),
  inviteContent: optional(2, 'string'),
}) {}

export class ModifyRequireR_Guild_S2C extends message(detailed) {}

export class GetDailyActNumReward_Guild_C2S extends message({
  /** The reward. */
  code: optional(1, 'uint32'),
}) {}

export class GetDailyActNumRewardR_Guild_S2C extends message({
  err: optional(1, 'int64'),
  playerGuild: optional(2, () => PlayerGuild_Guild_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class SGuildActionLog_Guild_S2C extends message({
  playerId: optional(1, 'uint32'),
  /** `EGuildActionLogType_Guild_Enum` */
  logType: optional(2, 'uint32'),
  dt: optional(3, 'uint64'),
  args: optional(4, 'string'),
}) {}

export class GetGuildActionLogL_Guild_C2S extends message({}) {}

export class GetGuildActionLogLR_Guild_S2C extends message({
  err: optional(1, 'int32'),
  logL: repeated(2, () => SGuildActionLog_Guild_S2C),
}) {}

export class GuildActionLogP_Guild_S2C extends message({
  log: optional(1, () => SGuildActionLog_Guild_S2C),
}) {}

export class GetGuildMemberList_Guild_C2S extends message(guild) {}

export class GetGuildMemberListR_Guild_S2C extends message(members) {}

/** A part of the emblem that the guild has earned. */
export class GuildAvatarIconEx_Guild_S2C extends message({
  id: optional(1, 'uint64'),
  dt: optional(2, 'uint64'),
}) {}
