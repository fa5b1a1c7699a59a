import { message, optional, repeated } from '#runtime/codec/wire/message';
import { BaseInfo_GameDef_S2C } from './GameDefProto';

/** The course of a battle. */
export class SBattleInfo_BattleDef_S2C extends message({
  uuid: optional(1, 'string'),
  totalRound: optional(2, 'uint32'),
  rounds: repeated(3, () => SBattleRound_BattleDef_S2C),
}) {}

/** A round or a piece of one. */
export class SBattleRound_BattleDef_S2C extends message({
  /** From 1. */
  roundNum: optional(1, 'uint32'),
  /** Among the pieces of the round. */
  index: optional(2, 'uint32'),
  /** How many results all pieces of the round hold together. */
  resNum: optional(3, 'uint32'),
  /** Results before, during and after the fighters' actions. */
  beforeBattleRes: repeated(4, () => SBattleRes_BattleDef_S2C),
  roundRes: repeated(5, () => SBattleRes_BattleDef_S2C),
  afterBattleRes: repeated(6, () => SBattleRes_BattleDef_S2C),
}) {}

/** Effect on one target, and the target's state afterwards. */
export class SBattleRes_BattleDef_S2C extends message({
  /** The target. */
  entityId: optional(1, 'uint32'),
  sourceId: optional(2, 'uint32'),
  skillId: optional(3, 'uint32'),
  effectId: optional(4, 'uint32'),
  /** Negative: damage. */
  value: optional(5, 'int64'),
  /** The bits of `EEffectStatus_Battle_Enum`. */
  status: optional(6, 'uint32'),
  life: optional(7, 'int64'),
  anger: optional(8, 'int64'),
  shield: optional(9, 'int64'),
  buffAdd: repeated(10, () => SBattleBuff_BattleDef_S2C),
  /** `xId` of each removed buff. */
  buffRemove: repeated(11, 'uint32'),
  /** The buffs that worked by themselves, with the life that each has given or taken. */
  buffAccount: repeated(12, () => SBattleBuff_BattleDef_S2C),
  /** Number of the result in the whole battle, from 1. */
  idxID: optional(13, 'uint32'),
}) {}

export class SBattleBuff_BattleDef_S2C extends message({
  /** Tells buffs of one kind apart. */
  xId: optional(1, 'uint32'),
  value: optional(2, 'int64'),
  /** `EBuffType_Battle_Enum` */
  type: optional(3, 'uint32'),
}) {}

export class SBattleTeam_BattleDef_S2C extends message({
  /** `EBattleSide_Battle_Enum` */
  camp: optional(1, 'uint32'),
  entities: repeated(2, () => SBattleEntity_BattleDef_S2C),
  /** The player who leads it, if any. */
  baseInfo: optional(3, () => BaseInfo_GameDef_S2C),
  playerId: optional(4, 'int64'),
  /** The summoner. */
  destiny: optional(5, () => SBattleEntity_BattleDef_S2C),
}) {}

export class SBattleEntity_BattleDef_S2C extends message({
  /** Side and slot: 1105 is the attacker in slot 5. */
  entityId: optional(1, 'uint32'),
  code: optional(2, 'uint32'),
  /** `BattleEntityType_Battle_Enum` */
  type: optional(3, 'uint32'),
  level: optional(4, 'uint32'),
  sectionLevel: optional(5, 'uint32'),
  life: optional(6, 'int64'),
  lifeMax: optional(7, 'int64'),
  anger: optional(8, 'int64'),
  angerMax: optional(9, 'int64'),
  /** JSON: the value of each `EAttrType_Battle_Enum`. */
  attr: optional(10, 'string'),
  /** JSON */
  ext: optional(11, 'string'),
  dermaCode: optional(12, 'uint32'),
  skillIds: repeated(13, 'uint32'),
}) {}

/** What a fighter has done and taken in the whole battle. */
export class SBattleEntityResult_BattleDef_S2C extends message({
  entityId: optional(1, 'uint32'),
  life: optional(2, 'int64'),
  /** Damage dealt. */
  totalHurt: optional(3, 'uint64'),
  totalCure: optional(4, 'uint64'),
  /** Damage taken. */
  totalInjury: optional(5, 'uint64'),
}) {}
