import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  SBattleEntityResult_BattleDef_S2C,
  SBattleInfo_BattleDef_S2C,
  SBattleTeam_BattleDef_S2C,
} from './BattleDefProto';
import { SClientReward_GameDef_S2C, SClientRewardPreview_GameDef_S2C } from './GameDefProto';

export * from './battle/attributes';
export * from './battle/battles';
export * from './battle/buffs';
export * from './battle/EBuffType';
export * from './battle/skills';

/** A new battle. Its rounds may come in parts, the rest with later pushes. */
export class SBattleInfoP_Battle_S2C extends message({
  /** Absent: there is no fight to show. */
  battleInfo: optional(1, () => SBattleInfo_BattleDef_S2C),
  /** `EBattleType_Battle_Enum` */
  battleType: optional(2, 'uint32'),
  /** `EBattleResult_Battle_Enum`; 0: still to be fought. */
  result: optional(3, 'uint32'),
  teams: repeated(4, () => SBattleTeam_BattleDef_S2C),
  clientReward: optional(5, () => SClientReward_GameDef_S2C),
  hurt: optional(6, 'uint64'),
  star: optional(7, 'uint32'),
  entityResults: repeated(8, () => SBattleEntityResult_BattleDef_S2C),
  normalRewards: optional(9, () => SClientRewardPreview_GameDef_S2C),
  extRewards: optional(10, () => SClientRewardPreview_GameDef_S2C),
  escaped: optional(11, 'bool'),
  clientKey: optional(12, 'uint32'),
}) {}

/** Further rounds of a battle, by its uuid. */
export class SBattleResultP_Battle_S2C extends message({
  battleInfo: optional(1, () => SBattleInfo_BattleDef_S2C),
}) {}

export class BattleEnd_Battle_C2S extends message({ uuid: optional(1, 'string') }) {}

export class BattleEndR_Battle_S2C extends message({ err: optional(1, 'uint32') }) {}

/** A friendly fight. */
export class ChallengePlayer_Battle_C2S extends message({ playerId: optional(1, 'int64') }) {}

export class ChallengePlayerR_Battle_S2C extends message({ err: optional(1, 'uint32') }) {}

/** Asks for past battles, which come like new ones. */
export class BattlePlayBack_Battle_C2S extends message({ uuids: repeated(1, 'string') }) {}

export class BattlePlayBackR_Battle_S2C extends message({ err: optional(1, 'uint32') }) {}
