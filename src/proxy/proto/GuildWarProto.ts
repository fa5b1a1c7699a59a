import { message, optional, repeated } from '#runtime/codec/wire/message';
import { BaseInfo_GameDef_S2C, GuildBaseInfo_GameDef_S2C, SimpleHero_GameDef_S2C } from './GameDefProto';

const moved = { err: optional(1, 'uint32'), self: optional(2, () => WarGuildEntity_GuildWar_S2C) };

/** A guild's battle in a round. */
const battle = { round: optional(1, 'uint32'), guildId: optional(2, 'uint32') };

/** The zone in which the guild fights, and when. */
export class WarZoneInfo_GuildWar_S2C extends message({
  /** 0: none. */
  id: optional(1, 'uint32'),
  /** Server times in seconds, as everywhere here. */
  startDt: optional(2, 'uint64'),
  endDt: optional(3, 'uint64'),
  /** `GuildWarType_Guild_Enum` */
  warType: optional(4, 'uint32'),
}) {}

/** Values that decide whether a guild may take part. */
export class WarEnrollInfo_GuildWar_S2C extends message({
  memberNum: optional(1, 'uint32'),
  fightCap: optional(2, 'uint64'),
  weekActNum: optional(3, 'uint64'),
}) {}

/** A member on a route, with the team that can no longer be changed. */
export class WarPlayerEntity_GuildWar_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  heroList: repeated(2, () => SimpleHero_GameDef_S2C),
}) {}

export class RouteInfo_GuildWar_S2C extends message({
  /** 1 to 3, from the top. */
  index: optional(1, 'uint32'),
  entities: repeated(2, () => WarPlayerEntity_GuildWar_S2C),
}) {}

/** A guild at war. */
export class WarGuildEntity_GuildWar_S2C extends message({
  guild: optional(1, () => GuildBaseInfo_GameDef_S2C),
  routes: repeated(2, () => RouteInfo_GuildWar_S2C),
  score: optional(3, 'uint32'),
  /** The player takes part. */
  selfEnrolled: optional(4, 'bool'),
  /** Number of members who have yet to fight, by route. */
  leftNums: repeated(5, 'uint32'),
}) {}

/** A duel. */
export class BattleRecord_GuildWar_S2C extends message({
  /** Player ids. */
  challenger: optional(1, 'uint64'),
  beChallenger: optional(2, 'uint64'),
  /** Time before which the duel isn't shown. */
  battleDt: optional(3, 'uint64'),
  /** `EBattleResult_Battle_Enum`, for the challenger. */
  result: optional(4, 'uint32'),
  battleUuid: optional(5, 'string'),
}) {}

export class RouteBattleRecord_GuildWar_S2C extends message({
  index: optional(1, 'uint32'),
  /** In the order in which they are fought. */
  records: repeated(2, () => BattleRecord_GuildWar_S2C),
  /** `EBattleResult_Battle_Enum`, for the guild whose records these are. */
  result: optional(3, 'uint32'),
}) {}

export class GetGuildWarInfo_GuildWar_C2S extends message({}) {}

export class GetGuildWarInfoR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  self: optional(2, () => WarGuildEntity_GuildWar_S2C),
  /** Absent: the guild has none this round. */
  opponent: optional(3, () => WarGuildEntity_GuildWar_S2C),
  zoneInfo: optional(4, () => WarZoneInfo_GuildWar_S2C),
  enrollInfo: optional(5, () => WarEnrollInfo_GuildWar_S2C),
  lastEnroll: optional(6, () => PlayerEnrollInfo_GuildWar_S2C),
  zmInfo: optional(7, () => ZhaoMingInfo_GuildWar_S2C),
}) {}

export class Enroll_GuildWar_C2S extends message({}) {}

export class EnrollR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  self: optional(2, () => WarGuildEntity_GuildWar_S2C),
  lastEnroll: optional(3, () => PlayerEnrollInfo_GuildWar_S2C),
}) {}

export class ChangeRoute_GuildWar_C2S extends message({
  playerId: optional(1, 'uint64'),
  index: optional(2, 'uint32'),
}) {}

export class ChangeRouteR_GuildWar_S2C extends message(moved) {}

export class ChangePosition_GuildWar_C2S extends message({
  playerId: optional(1, 'uint64'),
  position: optional(2, 'uint32'),
}) {}

export class ChangePositionR_GuildWar_S2C extends message(moved) {}

export class GetBattleRecord_GuildWar_C2S extends message({}) {}

export class GetBattleRecordR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  records: repeated(2, () => RouteBattleRecord_GuildWar_S2C),
  /** The players in the records. */
  baseInfos: repeated(3, () => BaseInfo_GameDef_S2C),
}) {}

export class BattleRecordP_GuildWar_S2C extends message({
  records: repeated(1, () => RouteBattleRecord_GuildWar_S2C),
}) {}

/** A guild's result in a battle. */
export class GuildBattleInfo_GuildWar_S2C extends message({
  guildId: optional(1, 'uint32'),
  /** Routes won. */
  score: optional(2, 'uint32'),
  rank: optional(3, 'uint32'),
  /** Points that the battle adds to the guild's score. */
  wScore: optional(4, 'int32'),
}) {}

/** A battle between two guilds. */
export class WarBattleInfo_GuildWar_S2C extends message({
  left: optional(1, () => GuildBattleInfo_GuildWar_S2C),
  /** Absent: the left guild had no opponent. */
  right: optional(2, () => GuildBattleInfo_GuildWar_S2C),
  /** `EBattleResult_Battle_Enum`, for the left guild. */
  result: optional(3, 'uint32'),
}) {}

export class RoundBattleInfo_GuildWar_S2C extends message({
  round: optional(1, 'uint32'),
  battleInfos: repeated(2, () => WarBattleInfo_GuildWar_S2C),
}) {}

export class GetBattleList_GuildWar_C2S extends message({}) {}

export class GetBattleListR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  /** The guilds in the battles. */
  guildInfos: repeated(2, () => GuildBaseInfo_GameDef_S2C),
  roundBattleInfos: repeated(3, () => RoundBattleInfo_GuildWar_S2C),
}) {}

export class GetBattleDetail_GuildWar_C2S extends message(battle) {}

export class GetBattleDetailR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  /** The guild asked for. */
  left: optional(2, () => WarGuildEntity_GuildWar_S2C),
  right: optional(3, () => WarGuildEntity_GuildWar_S2C),
  records: repeated(4, () => RouteBattleRecord_GuildWar_S2C),
  /** The players in the records. */
  baseInfos: repeated(5, () => BaseInfo_GameDef_S2C),
}) {}

export class GuildWarInfoP_GuildWar_S2C extends message({
  self: optional(1, () => WarGuildEntity_GuildWar_S2C),
}) {}

/** Time of the player's last enrolment, and its guild. */
export class PlayerEnrollInfo_GuildWar_S2C extends message({
  dt: optional(1, 'uint64'),
  /** 0: none. */
  guildId: optional(2, 'uint64'),
}) {}

/** A phase of a round. */
export class StatusInfo_GuildWar_S2C extends message({
  /** `GuildWarStatus_Guild_Enum` */
  status: optional(1, 'uint32'),
  startDt: optional(2, 'uint64'),
  endDt: optional(3, 'uint64'),
}) {}

export class RoundStatusInfo_GuildWar_S2C extends message({
  roundNum: optional(1, 'uint32'),
  /** Sorted by time. */
  sInfos: repeated(2, () => StatusInfo_GuildWar_S2C),
}) {}

export class GetAllRoundStatusDt_GuildWar_C2S extends message({}) {}

export class GetAllRoundStatusDtR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  roundDts: repeated(2, () => RoundStatusInfo_GuildWar_S2C),
}) {}

export class GetMvpInfo_GuildWar_C2S extends message(battle) {}

export class GetMvpInfoR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  baseInfos: repeated(2, () => BaseInfo_GameDef_S2C),
}) {}

/** Number of opponents on a route, as shown by a flare. */
export class ZhaoMingRoute_GuildWar_S2C extends message({
  index: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}

export class ZhaoMingInfo_GuildWar_S2C extends message({
  /** Flares fired. */
  zmCount: optional(1, 'uint32'),
  routeInfo: repeated(2, () => ZhaoMingRoute_GuildWar_S2C),
}) {}

/** Fires a flare over one of the opponent's routes. */
export class ZhaoMing_GuildWar_C2S extends message({ index: optional(1, 'uint32') }) {}

export class ZhaoMingR_GuildWar_S2C extends message({
  err: optional(1, 'uint32'),
  zmInfo: optional(2, () => ZhaoMingInfo_GuildWar_S2C),
}) {}

export class GuildZhaoMingInfoP_GuildWar_S2C extends message({
  zmInfo: optional(1, () => ZhaoMingInfo_GuildWar_S2C),
}) {}
