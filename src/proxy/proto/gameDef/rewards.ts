import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  Equip_GameDef_S2C,
  Fish_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
} from './gear';
import { Hero_GameDef_S2C, HeroDerma_GameDef_S2C, SummonerDerma_GameDef_S2C } from './heroes';

const entry = {
  /** `EEntityType_Common_Enum` */
  type: optional(1, 'int64'),
  code: optional(2, 'int64'),
  num: optional(3, 'int64'),
  /** Server time in seconds; 0: never. */
  expiredDt: optional(4, 'int64'),
  playerLevel: optional(5, 'int64'),
};

/** An entity that the player gets. */
export class SReward_GameDef_S2C extends message(entry) {}

/** An entity that the player loses. */
export class SCost_GameDef_S2C extends message(entry) {}

/** The rewards in a reply. Each list is handled by a store of its own. */
export class SClientReward_GameDef_S2C extends message({
  money: repeated(1, () => SReward_GameDef_S2C),
  exp: repeated(2, () => SReward_GameDef_S2C),
  items: repeated(3, () => SReward_GameDef_S2C),
  heros: repeated(4, () => Hero_GameDef_S2C),
  runes: repeated(5, () => Rune_GameDef_S2C),
  equips: repeated(6, () => Equip_GameDef_S2C),
  heroArtifacts: repeated(7, () => HeroArtifact_GameDef_S2C),
  magicals: repeated(8, () => Magical_GameDef_S2C),
  summonerDermas: repeated(9, () => SummonerDerma_GameDef_S2C),
  heroDermas: repeated(10, () => HeroDerma_GameDef_S2C),
  fishes: repeated(11, () => Fish_GameDef_S2C),
}) {}

/** What an action would return, shown before the player agrees. */
export class SClientRewardPreview_GameDef_S2C extends message({
  rewards: repeated(1, () => SReward_GameDef_S2C),
}) {}

export class HeroCostInfo_GameDef_S2C extends message({
  heroUuid: optional(1, 'string'),
  num: optional(2, 'uint32'),
}) {}

export class HeroEquipCostInfo_GameDef_S2C extends message({
  equipUuid: optional(1, 'string'),
  num: optional(2, 'uint32'),
}) {}

export class TreasureCostInfo_GameDef_S2C extends message({
  treasureUuid: optional(1, 'string'),
  num: optional(2, 'uint32'),
}) {}

export class UuidCostInfo_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  num: optional(2, 'uint32'),
}) {}

/** The costs in a reply, applied before its rewards. Things that stack come as entries, others by uuid. */
export class SClientCost_GameDef_S2C extends message({
  money: repeated(1, () => SCost_GameDef_S2C),
  exp: repeated(2, () => SCost_GameDef_S2C),
  items: repeated(3, () => SCost_GameDef_S2C),
  heroUuids: repeated(4, 'string'),
  runes: repeated(5, () => UuidCostInfo_GameDef_S2C),
  equips: repeated(6, 'string'),
  heroArtifacts: repeated(7, () => UuidCostInfo_GameDef_S2C),
  magicals: repeated(8, () => Magical_GameDef_S2C),
  summonerDermas: repeated(9, () => SummonerDerma_GameDef_S2C),
  heroDermas: repeated(10, () => HeroDerma_GameDef_S2C),
  fisheUuids: repeated(11, 'string'),
}) {}

export class PlayerMoney_GameDef_S2C extends message({
  /** Currency n at place n - 1. */
  money: repeated(1, 'int64'),
}) {}

export class RewardTargeted_GameDef_S2C extends message({
  rewardId: optional(1, 'uint32'),
  dt: optional(2, 'uint64'),
}) {}

export class CodeCostInfo_GameDef_S2C extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}

export class TimeItem_GameDef_S2C extends message({
  code: optional(1, 'uint64'),
  num: optional(2, 'uint64'),
  dt: optional(3, 'int64'),
}) {}
