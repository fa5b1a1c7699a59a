import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  Magical_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
  UuidCostInfo_GameDef_S2C,
} from './GameDefProto';

export enum MagicalType_Magical_Enum {
  /** Only used to feed others. */
  Exp = 1,
  /** Worn, trained and reformed; the handbook collects these. */
  Normal = 2,
  /** Raises the star of any entry of another artifact. */
  Star = 3,
}
export { MagicalType_Magical_Enum as MagicalType };

const magical = { uuid: optional(1, 'string') };

const worn = { ...magical, heroUuid: optional(2, 'string') };

const changed = { err: optional(1, 'uint32'), magical: optional(2, () => Magical_GameDef_S2C) };

const engraved = {
  err: optional(1, 'uint32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  magical: optional(3, () => Magical_GameDef_S2C),
};

const raised = {
  err: optional(1, 'uint32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  magicalList: repeated(3, () => Magical_GameDef_S2C),
};

const fed = {
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  magicalList: repeated(4, () => Magical_GameDef_S2C),
};

const previewed = {
  err: optional(1, 'uint32'),
  clientRewardPreview: optional(2, () => SClientRewardPreview_GameDef_S2C),
};

/** An artifact that the player has ever owned. */
export class MagicalHistoryInfo_Magical_S2C extends message({
  code: optional(1, 'uint32'),
  /** Number of handbook points earned, apart from the one for owning the artifact. */
  num: optional(2, 'uint32'),
}) {}

/** An artifact's claimed handbook points, from 0. */
export class MagicalPointList_Magical_S2C extends message({ pointList: repeated(1, 'uint32') }) {}

export class GetMagicalInfo_Magical_C2S extends message({}) {}

export class GetMagicalInfoR_Magical_S2C extends message({
  err: optional(1, 'uint32'),
  magicalList: repeated(2, () => Magical_GameDef_S2C),
  /** By the artifact's code. */
  handbookList: map(3, 'uint32', () => MagicalPointList_Magical_S2C),
  historyList: repeated(4, () => MagicalHistoryInfo_Magical_S2C),
}) {}

/** The artifact that the hero wore before goes back to the bag. */
export class PutOnMagical_Magical_C2S extends message(worn) {}

export class PutOnMagicalR_Magical_S2C extends message(changed) {}

export class PutDownMagical_Magical_C2S extends message(worn) {}

export class PutDownMagicalR_Magical_S2C extends message(changed) {}

/** Feeds other artifacts to one. */
export class UpGradeMagical_Magical_C2S extends message({
  ...magical,
  uuidInfo: repeated(2, () => UuidCostInfo_GameDef_S2C),
}) {}

export class UpGradeMagicalR_Magical_S2C extends message(fed) {}

export class UpStarMagical_Magical_C2S extends message({
  ...magical,
  /** The entry's key. */
  pos: optional(2, 'uint32'),
  uuidInfo: repeated(3, () => UuidCostInfo_GameDef_S2C),
}) {}

export class UpStarMagicalR_Magical_S2C extends message(raised) {}

/** Replaces an entry with another one. */
export class EngraveMagical_Magical_C2S extends message({
  ...magical,
  /** The item that is spent. */
  itemCode: optional(2, 'uint32'),
  /** The entry's key. */
  pos: optional(3, 'uint32'),
}) {}

export class EngraveMagicalR_Magical_S2C extends message(engraved) {}

/** Resets an artifact and returns what was spent on it. */
export class RollbackMagical_Magical_C2S extends message(magical) {}

export class RollbackMagicalR_Magical_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  magical: optional(3, () => Magical_GameDef_S2C),
}) {}

export class RollbackMagicalPreview_Magical_C2S extends message(magical) {}

export class RollbackMagicalPreviewR_Magical_S2C extends message(previewed) {}

export class PushMagicalListP_Magical_S2C extends message({
  magicalList: repeated(1, () => Magical_GameDef_S2C),
}) {}

/** Claims a handbook point. */
export class ActivateMagicalHandbook_Magical_C2S extends message({
  /** The artifact's code. */
  id: optional(1, 'uint32'),
  /** The point, from 0. */
  starLevel: optional(2, 'uint32'),
}) {}

export class ActivateMagicalHandbookR_Magical_S2C extends message({
  err: optional(1, 'uint32'),
  handbookList: map(2, 'uint32', () => MagicalPointList_Magical_S2C),
  /** Its first `exp` entry holds the star points gained. */
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class MagicalHistoryListP_Magical_S2C extends message({
  historyList: repeated(1, () => MagicalHistoryInfo_Magical_S2C),
}) {}

export class UpGradeReformMagical_Magical_C2S extends message(magical) {}

export class UpGradeReformMagicalR_Magical_S2C extends message(raised) {}

export class UpSectionReformMagical_Magical_C2S extends message({
  ...magical,
  /** The artifacts that are spent. */
  uuidInfos: repeated(2, () => UuidCostInfo_GameDef_S2C),
}) {}

export class UpSectionReformMagicalR_Magical_S2C extends message(fed) {}

/** Resets the whole reform. */
export class RollbackMagicalReform_Magical_C2S extends message(magical) {}

export class RollbackMagicalReformR_Magical_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  magical: optional(4, () => Magical_GameDef_S2C),
}) {}

export class RollbackMagicalReformPreview_Magical_C2S extends message(magical) {}

export class RollbackMagicalReformPreviewR_Magical_S2C extends message(previewed) {}

export class UpstarReformMagical_Magical_C2S extends message(magical) {}

export class UpstarReformMagicalR_Magical_S2C extends message(raised) {}
