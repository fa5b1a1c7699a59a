import { message, optional } from '#runtime/codec/wire/message';
import { GetPlayerItemR_Bag_S2C } from './BagProto';
import { EquipInfo_Equip_S2C } from './EquipProto';
import { GetUserGashaponInfosR_Gashapon_S2C } from './GashaponProto';
import {
  DealOfflineHangUpR_HangUpSystem_S2C,
  GetHangUpSystemInfoR_HangUpSystem_S2C,
} from './HangUpSystemProto';
import { GetHeroCommonInfoR_Hero_S2C, GetHeroInfoR_Hero_S2C } from './HeroProto';
import { GetPlayerInfoR_PlayerInfo_S2C } from './PlayerInfoProto';
import { GetSummonerInfoR_Summoner_S2C } from './SummonerProto';
import { GetTaskModuleInfoR_Task_S2C } from './TaskProto';

/** Sent to the game server first on every connection. */
export class LoginGame_LoginGame_C2S extends message({
  name: optional(1, 'string'),
  sessionkey: optional(2, 'string'),
  deviceId: optional(3, 'string'),
  playerId: optional(4, 'int64'),
  username: optional(5, 'string'),
  codeVersion: optional(6, 'string'),
}) {}

export class LoginGameR_LoginGame_S2C extends message({
  err: optional(1, 'uint32'),
  /** Server time in seconds. */
  sysDt: optional(2, 'int64'),
  /** Begins with a sign and two digits for the hours. */
  timeZone: optional(3, 'string'),
  serverOpenDt: optional(4, 'int64'),
  codeVersion: optional(5, 'string'),
  configVersion: optional(6, 'string'),
  /** The player has chosen a name for the role. */
  isCreated: optional(7, 'bool'),
}) {}

export class Ping_LoginGame_C2S extends message({
  /** 1: the player is streaming the game live. */
  liveState: optional(1, 'uint32'),
}) {}

export class PingR_LoginGame_S2C extends message({
  err: optional(1, 'uint32'),
  sysDt: optional(2, 'int64'),
}) {}

/** Asks for all data that the game needs at the start. */
export class GetLoginGameCommonInfo_LoginGame_C2S extends message({}) {}

/** Each part equals the reply to the feature's own request. */
export class GetLoginGameCommonInfoR_LoginGame_S2C extends message({
  err: optional(1, 'uint32'),
  playerInfo: optional(2, () => GetPlayerInfoR_PlayerInfo_S2C),
  guideInfo: optional(3, () => GuideInfo_LoginGame_S2C),
  playerItem: optional(4, () => GetPlayerItemR_Bag_S2C),
  /** Only after an absence. */
  offlineHangUp: optional(5, () => DealOfflineHangUpR_HangUpSystem_S2C),
  hangUpSystemInfo: optional(6, () => GetHangUpSystemInfoR_HangUpSystem_S2C),
  heroInfo: optional(7, () => GetHeroInfoR_Hero_S2C),
  heroCommonInfo: optional(8, () => GetHeroCommonInfoR_Hero_S2C),
  equipInfo: optional(9, () => EquipInfo_Equip_S2C),
  userGashaponInfos: optional(10, () => GetUserGashaponInfosR_Gashapon_S2C),
  summonerInfo: optional(11, () => GetSummonerInfoR_Summoner_S2C),
  taskInfo: optional(12, () => GetTaskModuleInfoR_Task_S2C),
}) {}

/** Records a finished flow of the tutorial. */
export class SetGuideInfo_LoginGame_C2S extends message({
  /** The flow's id in decimal. */
  guide: optional(1, 'string'),
}) {}

export class SetGuideInfoR_LoginGame_S2C extends message({ err: optional(1, 'uint32') }) {}

export class GuideInfo_LoginGame_S2C extends message({
  /** JSON: 1 for each finished flow, by its id. */
  guide: optional(1, 'string'),
}) {}
