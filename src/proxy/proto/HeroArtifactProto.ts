import { message, optional, repeated } from '#runtime/codec/wire/message';
import { HeroArtifact_GameDef_S2C, SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

/** A toy and the hero who wears it. */
const worn = { uuid: optional(1, 'string'), heroUuid: optional(2, 'string') };

const artifacts = { err: optional(1, 'uint32'), artifactList: repeated(2, () => HeroArtifact_GameDef_S2C) };

/** The handbook of toys. */
export class HeroArtifactCommonInfo_HeroArtifact_S2C extends message({
  /** Star points from all handbooks together. */
  starExp: optional(1, 'uint32'),
  /** The toys whose star point is claimed. */
  starReceivedList: repeated(2, 'uint32'),
}) {}

export class GetHeroArtifactInfo_HeroArtifact_C2S extends message({}) {}

export class GetHeroArtifactInfoR_HeroArtifact_S2C extends message({
  ...artifacts,
  /** Every toy that the player has ever owned. */
  historyList: repeated(3, 'uint32'),
  commonInfo: optional(4, () => HeroArtifactCommonInfo_HeroArtifact_S2C),
}) {}

/** The toy that the hero wore before goes back to the bag. */
export class HeroArtifactPutOn_HeroArtifact_C2S extends message(worn) {}

export class HeroArtifactPutOnR_HeroArtifact_S2C extends message(artifacts) {}

export class HeroArtifactPutDown_HeroArtifact_C2S extends message(worn) {}

export class HeroArtifactPutDownR_HeroArtifact_S2C extends message(artifacts) {}

export class HeroArtifactUpStar_HeroArtifact_C2S extends message({ uuid: optional(1, 'string') }) {}

export class HeroArtifactUpStarR_HeroArtifact_S2C extends message({
  ...artifacts,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

/** Claims a toy's handbook point. */
export class GetHeroArtifactStarPoint_HeroArtifact_C2S extends message({ code: optional(1, 'uint32') }) {}

export class GetHeroArtifactStarPointR_HeroArtifact_S2C extends message({
  err: optional(1, 'uint32'),
  commonInfo: optional(2, () => HeroArtifactCommonInfo_HeroArtifact_S2C),
}) {}

/** Raises the transform of a toy that has all its stars. */
export class HeroArtifactTransform_HeroArtifact_C2S extends message({ uuid: optional(1, 'string') }) {}

export class HeroArtifactTransformR_HeroArtifact_S2C extends message({
  ...artifacts,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}
