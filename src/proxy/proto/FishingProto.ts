/*
 * Describes the messages of the fishing game: casting for fish, keeping or selling them, and
 * improving gear, fish box and level. A cast leaves its catch in the fish field of the fishing
 * info, where it waits until a later request places or sells it. Many replies carry that whole
 * info record, while gear, history and the contents of the fish box travel in records of their
 * own. Field sets used by several messages are constants at the top.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';
import { Fish_GameDef_S2C, SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

export * from './fishing/kinds';

/**
 * The meaning of code depends on the request that uses this: a bait item, a piece of gear, a
 * fishing ground or a handbook entry.
 */
const piece = { code: optional(1, 'uint32') };

/**
 * For replies that change one piece of gear at a cost. The arrow function delays the lookup of a
 * class declared further down; naming the class directly would throw while the module loads.
 */
const changed = {
  err: optional(1, 'int32'),
  fishEquip: optional(2, () => FishEquipInfo_Fishing_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
};

/**
 * For replies that answer with the whole fishing info and neither cost nor reward.
 */
const moved = { err: optional(1, 'int32'), fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C) };

/**
 * Current and newly offered attributes share this record, so an offer can be compared with what
 * the piece has now.
 */
export class FishEquipRefreshAttrInfo_Fishing_S2C extends message({
  code: optional(1, 'uint32'),
  /** `EEquipAttrType_Fishing_Enum` */
  type: optional(2, 'uint32'),
  value: optional(3, 'uint32'),
}) {}

/** A piece of gear. */
export class FishEquipInfo_Fishing_S2C extends message({
  code: optional(1, 'uint32'),
  levelId: optional(2, 'uint32'),
  currentAttr: repeated(3, () => FishEquipRefreshAttrInfo_Fishing_S2C),
  /** New attributes to choose, until they are saved or replaced. */
  refreshAttr: repeated(4, () => FishEquipRefreshAttrInfo_Fishing_S2C),
}) {}

/**
 * Two levels live side by side here: level belongs to the fish box, fishingLevel to the player.
 * They are raised by different requests.
 */
export class FishingSystemInfo_Fishing_S2C extends message({
  /** The fishing ground. */
  sceneId: optional(1, 'uint32'),
  power: optional(2, 'int32'),
  /** When the last point came back, in server seconds. */
  recoverDt: optional(3, 'uint32'),
  /** Code of the bait item. */
  bait: optional(4, 'uint32'),
  /** The last catch, until the player decides what to do with it. */
  fish: optional(5, () => Fish_GameDef_S2C),
  /** Level of the fish box. */
  level: optional(6, 'uint32'),
  handbookRecord: repeated(7, 'uint32'),
  /** The player's fishing level. */
  fishingLevel: optional(8, 'uint32'),
  fishingExp: optional(9, 'uint32'),
  /** The handbook chapters whose reward is claimed. */
  targetList: repeated(10, 'uint32'),
}) {}

/** Number and largest size of the fish of a kind that the player has caught. */
export class FishHistoryInfo_Fishing_S2C extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
  /** In hundredths of a centimetre. */
  maxSize: optional(3, 'uint64'),
}) {}

export class GetFishingSystemInfo_Fishing_C2S extends message({}) {}

/**
 * Gear is listed beside the fishing info, not inside it, so replies that bring just the info say
 * nothing about gear.
 */
export class GetFishingSystemInfoR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
  fishEquipList: repeated(3, () => FishEquipInfo_Fishing_S2C),
}) {}

export class GetFishingHistoryInfo_Fishing_C2S extends message({}) {}

/**
 * Sizes need dividing by 100 for display: a maxSize of 1234 is 12.34 cm.
 */
export class GetFishingHistoryInfoR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  historyList: repeated(2, () => FishHistoryInfo_Fishing_S2C),
}) {}

/** Enlarges the fish box. */
export class UpLevel_Fishing_C2S extends message({}) {}

/**
 * The cost is field 2 here and the info field 3, unlike the replies that have the info as field 2.
 */
export class UpLevelR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  fishingInfo: optional(3, () => FishingSystemInfo_Fishing_S2C),
}) {}

export class UseBait_Fishing_C2S extends message(piece) {}

/**
 * Has the same fields as the shared set for moved, but err is unsigned here, so swapping that set
 * in would change its wire type.
 */
export class UseBaitR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
}) {}

/** Casts the line. */
export class Fishing_Fishing_C2S extends message({}) {}

/**
 * The outcome arrives at once, ahead of the moment it is due: with a costTime of 5, result is
 * already known 5 seconds early. The newHistoryInfo field holds a single record, not the whole
 * history.
 */
export class FishingR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
  /** Seconds until the result. */
  costTime: optional(3, 'uint32'),
  /** `EFishingResult_Fishing_Enum` */
  result: optional(4, 'uint32'),
  newHistoryInfo: optional(5, () => FishHistoryInfo_Fishing_S2C),
  clientCost: optional(6, () => SClientCost_GameDef_S2C),
}) {}

export class SellFish_Fishing_C2S extends message({
  uuid: optional(1, 'string'),
  color: optional(2, 'uint32'),
}) {}

/**
 * One sale can remove several fish, so their uuids come as a list.
 */
export class SellFishR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  removeUuids: repeated(4, 'string'),
}) {}

/** Keeps the catch in the fish box. */
export class PlaceFish_Fishing_C2S extends message({}) {}

/**
 * The request names no fish, because the catch is already held in the fishing info; this reply
 * brings that info as well as fish records.
 */
export class PlaceFishR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
  fishList: repeated(3, () => Fish_GameDef_S2C),
}) {}

export class FishingEquipUpGrade_Fishing_C2S extends message(piece) {}

export class FishingEquipUpGradeR_Fishing_S2C extends message(changed) {}

export class FishingEquipRefreshAttr_Fishing_C2S extends message({
  code: optional(1, 'uint32'),
  /** `EFishingEquipRefreshUseType_Fishing_Enum` */
  useType: optional(2, 'uint32'),
}) {}

/**
 * The offered attributes arrive in refreshAttr of the piece, next to currentAttr, and wait there
 * for the save request.
 */
export class FishingEquipRefreshAttrR_Fishing_S2C extends message(changed) {}

/** Replaces the current attributes with the new ones. */
export class FishingEquipSaveAttr_Fishing_C2S extends message(piece) {}

/**
 * Saving has no cost field, which is why this reply doesn't use the shared set of the upgrade and
 * refresh replies.
 */
export class FishingEquipSaveAttrR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  fishEquip: optional(2, () => FishEquipInfo_Fishing_S2C),
}) {}

export class FishingToGround_Fishing_C2S extends message(piece) {}

export class FishingToGroundR_Fishing_S2C extends message(moved) {}

/** Gives a fish to an order. */
export class FishingDailyTaskCommit_Fishing_C2S extends message({ uuid: optional(1, 'string') }) {}

export class FishingDailyTaskCommitR_Fishing_S2C extends message(moved) {}

export class FishingDebugInfoP_Fishing_S2C extends message({
  /** JSON */
  info: optional(1, 'string'),
}) {}

export class ActiveHandBook_Fishing_C2S extends message(piece) {}

export class ActiveHandBookR_Fishing_S2C extends message(moved) {}

/**
 * Carries the same two values as the fishing info, without the rest of it.
 */
export class FishingLevelUpP_Fishing_S2C extends message({
  fishingLevel: optional(1, 'uint32'),
  fishingExp: optional(2, 'uint32'),
}) {}

/**
 * Brings the points without recoverDt, so it gives no new starting time for recovery.
 */
export class FishingPowerP_Fishing_S2C extends message({ power: optional(1, 'uint32') }) {}

export class GetFishList_Fishing_C2S extends message({}) {}

export class GetFishListR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  fishList: repeated(2, () => Fish_GameDef_S2C),
}) {}

/** The fish box has changed. */
export class FishListP_Fishing_S2C extends message({
  removeUuids: repeated(1, 'string'),
  fishList: repeated(2, () => Fish_GameDef_S2C),
}) {}

/**
 * The part of the fishing info that buying power touches, under different field numbers: power is
 * 1 here and 2 there.
 */
export class PowerInfo_Fishing_S2C extends message({
  power: optional(1, 'int32'),
  recoverDt: optional(2, 'uint32'),
}) {}

export class BuyPower_Fishing_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyPowerR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  powerInfo: optional(2, () => PowerInfo_Fishing_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetHandbookTargetReward_Fishing_C2S extends message({ chapterId: optional(1, 'uint32') }) {}

/**
 * The targetList field has the same form as in the fishing info: claimed chapters, not just the
 * one asked for.
 */
export class GetHandbookTargetRewardR_Fishing_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  targetList: repeated(3, 'uint32'),
}) {}

/**
 * Concerns the player's fishingLevel, whereas UpLevel enlarges the fish box.
 */
export class UpgradeFishingLevel_Fishing_C2S extends message({}) {}

export class UpgradeFishingLevelR_Fishing_S2C extends message({
  err: optional(1, 'uint32'),
  fishingInfo: optional(2, () => FishingSystemInfo_Fishing_S2C),
}) {}
