/*
 * Describes battles and map places as they travel on the wire: each class is built by `message`
 * from a table of field numbers and types. The number identifies a field in the encoded bytes, so
 * gaps must stay and a number must not be given to another field. Nested messages are named
 * through arrow functions, which delays the lookup: `BattleRecord_GameDef_S2C` names
 * `SBasePet_GameDef_S2C`, declared further down, and a direct reference would throw while the
 * module loads.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SimpleHero_GameDef_S2C } from './heroes';
import { BaseInfo_GameDef_S2C, Team_GameDef_S2C } from './people';
import { SReward_GameDef_S2C } from './rewards';

export class exploredInfo_GameDef_S2C extends message({
  id: optional(1, 'uint32'),
  beginRewardTime: optional(2, 'uint32'),
  winTime: optional(3, 'uint32'),
  level: optional(4, 'uint32'),
  rLevel: optional(5, 'uint32'),
}) {}

/** A past battle between two players. */
export class BattleRecord_GameDef_S2C extends message({
  challengerId: optional(1, 'uint64'),
  playerId: optional(2, 'uint64'),
  /** Server time in seconds. */
  battleDt: optional(3, 'uint64'),
  /** `EBattleResult_Battle_Enum` */
  result: optional(4, 'uint32'),
  battleUuid: optional(5, 'string'),
  attackBaseInfo: optional(6, () => BaseInfo_GameDef_S2C),
  /** JSON: the feature's own values for the attacker. */
  attackKeyStr: optional(7, 'string'),
  defenceKeyStr: optional(8, 'string'),
  attackTeam: repeated(9, () => SBasePet_GameDef_S2C),
  defenceTeam: repeated(10, () => SBasePet_GameDef_S2C),
  defenceBaseInfo: optional(11, () => BaseInfo_GameDef_S2C),
  rewards: optional(12, 'string'),
}) {}

/**
 * Not interchangeable with `BattleRecord_GameDef_S2C` on the wire: `battleUuid` is field 7 here
 * and 5 there, and 9 and 10 hold another hero type.
 */
export class BattleMemberRecord_GameDef_S2C extends message({
  challengerId: optional(1, 'uint64'),
  beChallengerId: optional(2, 'uint64'),
  battleDt: optional(3, 'uint64'),
  result: optional(4, 'uint32'),
  battleUuid: optional(7, 'string'),
  cHeroList: repeated(9, () => SimpleHero_GameDef_S2C),
  bHeroList: repeated(10, () => SimpleHero_GameDef_S2C),
}) {}

/**
 * The team ids are signed, like `Team_GameDef_S2C.id`, while the player ids in the records above
 * are unsigned.
 */
export class TeamBattleRecord_GameDef_S2C extends message({
  challengerTeamId: optional(1, 'int64'),
  teamId: optional(2, 'int64'),
  battleDt: optional(3, 'uint64'),
  result: optional(4, 'uint32'),
  battleUuid: optional(7, 'string'),
  team: optional(8, () => Team_GameDef_S2C),
  tPKey: optional(9, 'uint32'),
  tRKey: optional(10, 'uint32'),
  challengerTeam: optional(12, () => Team_GameDef_S2C),
}) {}

export class SPos_GameDef_S2C extends message({ x: optional(1, 'uint32'), y: optional(2, 'uint32') }) {}

/**
 * Merges with the class below and gives `position` its recursive type, which the `'self'` entry
 * there stands for.
 */
export interface SPosition_GameDef_S2C {
  position?: SPosition_GameDef_S2C;
}
/**
 * A position may hold a further position; the chain ends where `position` is absent, so code that
 * walks it must check at each step.
 */
export class SPosition_GameDef_S2C extends message({
  x: optional(1, 'uint32'),
  y: optional(2, 'uint32'),
  position: optional(3, 'self'),
  type: optional(4, 'uint32'),
  num: optional(5, 'uint32'),
}) {}

export class RiskMap_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  position: optional(3, () => SPosition_GameDef_S2C),
}) {}

export class MopUpRecord_GameDef_S2C extends message({
  result: optional(1, 'uint32'),
  rewardShow: repeated(2, () => SReward_GameDef_S2C),
  baseInfo: optional(3, () => BaseInfo_GameDef_S2C),
}) {}

/** An entry of a line-up in a battle record. */
export class SBasePet_GameDef_S2C extends message({
  code: optional(1, 'uint32'),
  pos: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  dermaCode: optional(4, 'uint32'),
  transformLevel: optional(5, 'uint32'),
}) {}
