import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

export enum HangUpSystemTurretType_HangUpSystem_Enum {
  Zero = 0,
  Soldiers = 1,
  Ballista = 2,
  Camion = 3,
}

export enum HangUpSystemSectionType_HangUpSystem_Enum {
  Normal = 0,
  New = 1,
}

const claimed = {
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  hangUpInfo: optional(3, () => HangUpInfo_HangUpSystem_S2C),
};

const advanced = {
  err: optional(1, 'int32'),
  challengeInfo: optional(2, () => ChallengeInfo_HangUpSystem_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
};

/** The idle earnings. */
export class HangUpInfo_HangUpSystem_S2C extends message({
  hangUpRewards: repeated(1, () => SReward_GameDef_S2C),
  /** Time from which the earnings count, in server seconds. */
  hangUpLGDt: optional(2, 'uint64'),
  /** Number of seconds after which they no longer grow. */
  hangUpLimit: optional(3, 'uint64'),
  /** The players who joined through the player's invitation. */
  hangUpInviteList: repeated(4, () => BaseInfo_GameDef_S2C),
  /** Time of the last claim for an advertisement, in server seconds. */
  hangUpADDt: optional(5, 'uint64'),
  /** Number of claims for an advertisement today. */
  hangUpADTimes: optional(6, 'uint32'),
}) {}

/** Progress in the adventure. */
export class ChallengeInfo_HangUpSystem_S2C extends message({
  sectionId: optional(1, 'uint32'),
  /** The first is the section whose reward was claimed last. */
  targeted: repeated(2, 'uint32'),
  /** The burning torch. */
  turretList: optional(3, () => TurretInfo_HangUpSystem_S2C),
  /** Within the section, from 1. */
  round: optional(4, 'uint32'),
  /** The best section reached. */
  record: optional(5, 'uint32'),
}) {}

export class GetHangUpSystemInfo_HangUpSystem_C2S extends message({}) {}

export class GetHangUpSystemInfoR_HangUpSystem_S2C extends message({
  err: optional(1, 'uint32'),
  challengeInfo: optional(2, () => ChallengeInfo_HangUpSystem_S2C),
  hangUpInfo: optional(3, () => HangUpInfo_HangUpSystem_S2C),
}) {}

export class GetHangUpInfo_HangUpSystem_C2S extends message({}) {}

export class GetHangUpInfoR_HangUpSystem_S2C extends message({
  err: optional(1, 'int32'),
  hangUpInfo: optional(2, () => HangUpInfo_HangUpSystem_S2C),
}) {}

export class GetHangUpRewards_HangUpSystem_C2S extends message({}) {}

export class GetHangUpRewardsR_HangUpSystem_S2C extends message(claimed) {}

export class DealBattleResult_HangUpSystem_C2S extends message({
  /** `EBattleResult_Battle_Enum` */
  result: optional(1, 'uint32'),
  /** After a victory: the remaining life of each fighter on the player's side. */
  livesList: map(2, 'uint32', 'uint64'),
  /** Taps on the field since the last report. */
  clickNum: optional(3, 'uint32'),
  battleUuid: optional(4, 'string'),
}) {}

export class DealBattleResultR_HangUpSystem_S2C extends message(advanced) {}

export class HangUpRewardP_HangUpSystem_S2C extends message({
  hangUpRewards: repeated(1, () => SReward_GameDef_S2C),
}) {}

/** Asks for the next battle, which comes as a push of its own. */
export class Challenge_HangUpSystem_C2S extends message({}) {}

export class ChallengeR_HangUpSystem_S2C extends message({
  err: optional(1, 'int32'),
  challengeInfo: optional(2, () => ChallengeInfo_HangUpSystem_S2C),
}) {}

/** A torch while it burns; both times in server seconds. */
export class TurretInfo_HangUpSystem_S2C extends message({
  code: optional(1, 'uint32'),
  startDt: optional(2, 'uint64'),
  endDt: optional(3, 'uint64'),
}) {}

export class UseTurret_HangUpSystem_C2S extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}

export class UseTurretR_HangUpSystem_S2C extends message({
  err: optional(1, 'uint32'),
  turret: optional(2, () => TurretInfo_HangUpSystem_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetAchievementRewards_HangUpSystem_C2S extends message({
  /** The section. */
  id: optional(1, 'uint32'),
}) {}

export class GetAchievementRewardsR_HangUpSystem_S2C extends message(advanced) {}

export class DealOfflineHangUp_HangUpSystem_C2S extends message({}) {}

/** Result of the battles during the player's absence. */
export class DealOfflineHangUpR_HangUpSystem_S2C extends message({
  err: optional(1, 'uint32'),
  interval: optional(2, 'uint64'),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  /** Number of sections that were passed. */
  sectionId: optional(4, 'uint32'),
}) {}

export class PushHangUpInfoP_HangUpSystem_S2C extends message({
  info: optional(1, () => HangUpInfo_HangUpSystem_S2C),
}) {}

export class ClickWeChatHangUpLink_HangUpSystem_C2S extends message({
  /** The player who sent the invitation. */
  playerId: optional(1, 'uint64'),
}) {}

export class ClickWeChatHangUpLinkR_HangUpSystem_S2C extends message({ err: optional(1, 'uint32') }) {}

/** Claims the earnings for a watched advertisement. */
export class GetADHangUpRewards_HangUpSystem_C2S extends message({}) {}

export class GetADHangUpRewardsR_HangUpSystem_S2C extends message(claimed) {}

/** Lights the torch, which only burns while the player is there. */
export class RequestStartTurret_HangUpSystem_C2S extends message({}) {}

export class RequestStartTurretR_HangUpSystem_S2C extends message({
  err: optional(1, 'int32'),
  code: optional(2, 'uint32'),
  startDt: optional(3, 'uint64'),
  endDt: optional(4, 'uint64'),
}) {}

export class RequestStopTurret_HangUpSystem_C2S extends message({}) {}

export class RequestStopTurretR_HangUpSystem_S2C extends message({
  err: optional(1, 'int32'),
  code: optional(2, 'uint32'),
  duration: optional(3, 'uint32'),
}) {}
