import { message, optional, repeated } from '#runtime/codec/wire/message';

/** A guild's public card. */
export class GuildBaseInfo_GameDef_S2C extends message({
  id: optional(1, 'uint32'),
  name: optional(2, 'string'),
  /** Emblem; empty: the default. */
  avatar: optional(3, 'string'),
  fightCap: optional(4, 'uint64'),
  level: optional(5, 'uint32'),
  serverId: optional(6, 'int32'),
  serverName: optional(7, 'string'),
  /** Number of members. */
  num: optional(8, 'uint32'),
  notice: optional(9, 'string'),
  presidentId: optional(10, 'int64'),
  presidentName: optional(11, 'string'),
  /** Flag; empty: the default. */
  icon: optional(12, 'string'),
  requireInfo: optional(13, () => GuildRequireInfo_GameDef_S2C),
  inviteContent: optional(14, 'string'),
  /** Shown as a tag when it is not 0. */
  originalServerId: optional(15, 'int32'),
}) {}

export class ModuleBaseInfo_GameDef_S2C extends message({
  moduleId: optional(1, 'uint32'),
  code: optional(2, 'uint32'),
  extra: optional(3, 'string'),
}) {}

/** A player's public card. */
export class BaseInfo_GameDef_S2C extends message({
  playerId: optional(1, 'int64'),
  name: optional(2, 'string'),
  /** Server time in seconds; 0: online. */
  offlineTime: optional(3, 'int64'),
  fightCap: optional(4, 'uint64'),
  /** An image name or a web address; empty: the default. */
  avatar: optional(5, 'string'),
  level: optional(7, 'int64'),
  vipLevel: optional(8, 'int64'),
  serverId: optional(9, 'int32'),
  serverName: optional(10, 'string'),
  guild: optional(11, () => GuildBaseInfo_GameDef_S2C),
  frame: optional(12, 'string'),
  uuid: optional(13, 'string'),
  ext: optional(14, 'string'),
  username: optional(15, 'string'),
  platform: optional(16, 'string'),
  /** Shown as a tag when it is not 0. */
  originalServerId: optional(17, 'int32'),
  moduleBaseList: repeated(18, () => ModuleBaseInfo_GameDef_S2C),
  /** The stage that the player has reached. */
  riskLayer: optional(19, 'uint32'),
  chattingCode: optional(20, 'uint32'),
  dermaCode: optional(21, 'uint32'),
}) {}

export class TeamMember_GameDef_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  key: optional(2, 'uint32'),
}) {}

export class Team_GameDef_S2C extends message({
  id: optional(1, 'int64'),
  name: optional(2, 'string'),
  leader: optional(3, 'int64'),
  members: repeated(4, () => TeamMember_GameDef_S2C),
  serverId: optional(5, 'uint32'),
  serverName: optional(6, 'string'),
  fightCap: optional(7, 'uint64'),
  password: optional(8, 'string'),
  isAutoAgree: optional(9, 'bool'),
  applyLeaders: repeated(10, 'int64'),
}) {}

export class ChallengeInfo_GameDef_S2C extends message({
  count: optional(1, 'uint32'),
  buyCount: optional(2, 'uint32'),
}) {}

/** A row of a ranking: a guild's when it has `guildBaseInfo`, else a player's. */
export class CommonRankItem_GameDef_S2C extends message({
  rank: optional(1, 'uint32'),
  /** The ranked value. */
  key: optional(2, 'uint64'),
  playerBaseInfo: optional(3, () => BaseInfo_GameDef_S2C),
  guildBaseInfo: optional(4, () => GuildBaseInfo_GameDef_S2C),
  /** Further values for the ranking, as text or JSON. */
  additionInfo: optional(5, 'string'),
}) {}

export class TeamCommonRankItem_GameDef_S2C extends message({
  rank: optional(1, 'uint32'),
  key: optional(2, 'uint64'),
  team: optional(3, () => Team_GameDef_S2C),
}) {}

/** The guild skills of one profession. */
export class GuildSkillCoreInfo_GameDef_S2C extends message({
  professionType: optional(1, 'uint32'),
  /** JSON: the levels by place. */
  skill: optional(2, 'string'),
}) {}

export class GuildSkill_GameDef_S2C extends message({
  skillList: repeated(1, () => GuildSkillCoreInfo_GameDef_S2C),
  resetNum: optional(2, 'uint32'),
}) {}

/** The conditions for joining a guild. */
export class GuildRequireInfo_GameDef_S2C extends message({
  requireFightCap: optional(1, 'uint64'),
  agreeAll: optional(2, 'bool'),
  requireLevel: optional(3, 'uint32'),
}) {}

export class PetMailBaseInfo_GameDef_S2C extends message({
  playerId: optional(1, 'int64'),
  name: optional(2, 'string'),
  fightCap: optional(3, 'uint64'),
  avatar: optional(4, 'string'),
  level: optional(5, 'int64'),
  frame: optional(6, 'string'),
}) {}

export class PetMailHeroInfo_GameDef_S2C extends message({
  code: optional(1, 'int32'),
  level: optional(2, 'int32'),
  pos: optional(3, 'uint32'),
  starLevel: optional(4, 'uint32'),
  sectionLevel: optional(5, 'uint32'),
  dermaCode: optional(6, 'int32'),
  transformLevel: optional(7, 'uint32'),
}) {}

/** A player with a line-up, as the mails of friend pets show them. */
export class PetMailPlayerInfo_GameDef_S2C extends message({
  baseInfo: optional(1, () => PetMailBaseInfo_GameDef_S2C),
  heroList: repeated(2, () => PetMailHeroInfo_GameDef_S2C),
}) {}
