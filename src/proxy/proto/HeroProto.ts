import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  Hero_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
} from './GameDefProto';

export * from './hero/kinds';

const hero = { uuid: optional(1, 'string') };

const heroes = { err: optional(1, 'uint32'), heroList: repeated(2, () => Hero_GameDef_S2C) };

const raised = {
  err: optional(1, 'uint32'),
  hero: optional(2, () => Hero_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
};

const changed = {
  err: optional(1, 'uint32'),
  hero: optional(2, () => Hero_GameDef_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
};

/** A hero form that the player has ever owned. */
export class HeroHistoryInfo_Hero_S2C extends message({ code: optional(1, 'uint32') }) {}

export class GetHeroInfo_Hero_C2S extends message({}) {}

export class GetHeroInfoR_Hero_S2C extends message(heroes) {}

export class GetHeroPutOnInfo_Hero_C2S extends message({}) {}

export class GetHeroPutOnInfoR_Hero_S2C extends message(heroes) {}

export class HeroUpGrade_Hero_C2S extends message({
  ...hero,
  /** Levels to gain. */
  num: optional(2, 'uint32'),
}) {}

export class HeroUpGradeR_Hero_S2C extends message(raised) {}

/** Puts a hero into a slot of the main team, 1 to 5, in place of the one who is there. */
export class HeroPutOn_Hero_C2S extends message({ ...hero, pos: optional(2, 'uint32') }) {}

export class HeroPutOnR_Hero_S2C extends message(heroes) {}

export class HeroPutDown_Hero_C2S extends message({
  ...hero,
  /** `HeroPutDownType_Hero_Enum` */
  type: optional(2, 'uint32'),
  /** For `Change`: the hero who takes over the place, level and equipment. */
  replaceUuid: optional(3, 'string'),
}) {}

export class HeroPutDownR_Hero_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  heroList: repeated(3, () => Hero_GameDef_S2C),
}) {}

/** Rearranges the main team. */
export class HeroChangeFormation_Hero_C2S extends message({
  /** Slot to the hero's uuid. */
  formation: map(1, 'uint32', 'string'),
}) {}

export class HeroChangeFormationR_Hero_S2C extends message(heroes) {}

/** The heroes that are spent for one slot of a price. */
export class SlotUuidInfo_Hero_S2C extends message({
  slot: optional(1, 'uint32'),
  uuids: repeated(2, 'string'),
}) {}

export class HeroUpStar_Hero_C2S extends message({
  ...hero,
  uuidInfos: repeated(2, () => SlotUuidInfo_Hero_S2C),
}) {}

export class HeroUpStarR_Hero_S2C extends message(changed) {}

export class HeroInfoP_Hero_S2C extends message({ heroList: repeated(1, () => Hero_GameDef_S2C) }) {}

export class HeroPutOnInfoP_Hero_S2C extends message({ heroList: repeated(1, () => Hero_GameDef_S2C) }) {}

export class HeroUpSection_Hero_C2S extends message(hero) {}

export class HeroUpSectionR_Hero_S2C extends message(raised) {}

export class HeroHistoryListP_Hero_S2C extends message({
  historyList: repeated(1, () => HeroHistoryInfo_Hero_S2C),
}) {}

/** Resets a hero and returns what was spent on it. */
export class HeroRollback_Hero_C2S extends message(hero) {}

export class HeroRollbackR_Hero_S2C extends message(changed) {}

export class HeroRollbackPreview_Hero_C2S extends message(hero) {}

export class HeroRollbackPreviewR_Hero_S2C extends message({
  err: optional(1, 'uint32'),
  rewardPreview: optional(2, () => SClientRewardPreview_GameDef_S2C),
}) {}

export class SingleHeroInfoP_Hero_S2C extends message({ hero: optional(1, () => Hero_GameDef_S2C) }) {}

export class GetHeroCommonInfo_Hero_C2S extends message({}) {}

export class GetHeroCommonInfoR_Hero_S2C extends message({
  err: optional(1, 'uint32'),
  historyList: repeated(2, () => HeroHistoryInfo_Hero_S2C),
  commonInfo: optional(3, () => HeroCommonInfo_Hero_S2C),
}) {}

export class GetHeroLastestInfo_Hero_C2S extends message({ uuids: repeated(1, 'string') }) {}

export class GetHeroLastestInfoR_Hero_S2C extends message(heroes) {}

/** The collection handbook. */
export class HeroCommonInfo_Hero_S2C extends message({
  /** Star points from all handbooks together. */
  starExp: optional(1, 'uint32'),
  /** The star scores whose reward is claimed. */
  starTargeted: repeated(2, 'uint32'),
  /** The hero forms whose star point is claimed. */
  starReceivedList: repeated(3, 'uint32'),
}) {}

export class GetHeroStarHandBookPoint_Hero_C2S extends message({ code: optional(1, 'uint32') }) {}

export class GetHeroStarHandBookPointR_Hero_S2C extends message({
  err: optional(1, 'uint32'),
  commonInfo: optional(2, () => HeroCommonInfo_Hero_S2C),
}) {}

export class GetHeroStarHandBookReward_Hero_C2S extends message({
  /** The star score. */
  id: optional(1, 'uint32'),
}) {}

export class GetHeroStarHandBookRewardR_Hero_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
}) {}

export class AwakeHero_Hero_C2S extends message(hero) {}

export class AwakeHeroR_Hero_S2C extends message(raised) {}
