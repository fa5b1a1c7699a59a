import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

export enum CanyonStatusType_Canyon_Enum {
  /** The team is still being chosen. */
  Zero = 0,
  Challenging = 1,
  /** Lost, or every wave is beaten. */
  End = 2,
}
export { CanyonStatusType_Canyon_Enum as CanyonStatus };

const staged = { err: optional(1, 'uint32'), stageInfo: optional(2, () => CanyonStageInfo_Canyon_S2C) };

const heroes = { err: optional(1, 'uint32'), heroList: repeated(2, () => CanyonHeroInfo_Canyon_S2C) };

const talents = { err: optional(1, 'uint32'), buffInfo: optional(2, () => CanyonBuffInfo_Canyon_S2C) };

/** Progress of the guard. A round lasts a week. */
export class CanyonStageInfo_Canyon_S2C extends message({
  /** Not 0: a new round has begun and its team isn't chosen yet. */
  isNewRound: optional(1, 'uint32'),
  /** `CanyonStatusType_Canyon_Enum` */
  status: optional(2, 'uint32'),
  /** The wave to fight, from 1. Beyond the last: all are beaten. */
  stageId: optional(3, 'uint32'),
  /** The best wave of earlier rounds. */
  record: optional(4, 'uint32'),
  challengeInfo: optional(5, () => CanyonChallengeInfo_Canyon_S2C),
  /** The waves whose reward is claimed. */
  targeted: repeated(6, 'uint32'),
}) {}

export class CanyonChallengeInfo_Canyon_S2C extends message({
  /** Attempts left. */
  num: optional(1, 'uint32'),
  buyNum: optional(2, 'uint32'),
}) {}

/** A hero of the round's pool, with all that it wears. */
export class CanyonHeroInfo_Canyon_S2C extends message({
  hero: optional(1, () => Hero_GameDef_S2C),
  equipList: repeated(2, () => Equip_GameDef_S2C),
  runeList: repeated(3, () => Rune_GameDef_S2C),
  heroArtifactList: repeated(4, () => HeroArtifact_GameDef_S2C),
  magicalList: repeated(5, () => Magical_GameDef_S2C),
}) {}

export class CanyonBuff_Canyon_S2C extends message({
  /** The talent. */
  subType: optional(1, 'uint32'),
  level: optional(2, 'uint32'),
}) {}

export class CanyonBuffInfo_Canyon_S2C extends message({
  buffList: repeated(1, () => CanyonBuff_Canyon_S2C),
  /** On offer, to take one. */
  chooseList: repeated(2, () => CanyonBuff_Canyon_S2C),
}) {}

/** The rewards of a wave. */
export class CanyonStageReward_Canyon_S2C extends message({
  stageId: optional(1, 'uint32'),
  rewards: repeated(2, () => SReward_GameDef_S2C),
}) {}

export class GetCanyonInfo_Canyon_C2S extends message({}) {}

export class GetCanyonInfoR_Canyon_S2C extends message({
  ...staged,
  heroList: repeated(3, () => CanyonHeroInfo_Canyon_S2C),
  buffInfo: optional(4, () => CanyonBuffInfo_Canyon_S2C),
}) {}

export class PutHeroOn_Canyon_C2S extends message({ uuid: optional(1, 'string') }) {}

export class PutHeroOnR_Canyon_S2C extends message(heroes) {}

export class PutHeroDown_Canyon_C2S extends message({ uuids: repeated(1, 'string') }) {}

export class PutHeroDownR_Canyon_S2C extends message(heroes) {}

export class ChangeFormation_Canyon_C2S extends message({
  /** Slot to the hero's uuid. */
  formation: map(1, 'uint32', 'string'),
}) {}

export class ChangeFormationR_Canyon_S2C extends message(heroes) {}

/** Begins a round with the present team. */
export class StartRound_Canyon_C2S extends message({}) {}

export class StartRoundR_Canyon_S2C extends message(staged) {}

/** Fights the next wave. The battle comes as a push of its own. */
export class Challenge_Canyon_C2S extends message({}) {}

export class ChallengeR_Canyon_S2C extends message(staged) {}

/** Plays the waves that were beaten in earlier rounds, without battles. */
export class Sweep_Canyon_C2S extends message({}) {}

export class SweepR_Canyon_S2C extends message({
  ...staged,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  stageRewards: repeated(4, () => CanyonStageReward_Canyon_S2C),
}) {}

/** Takes one of the talents on offer. */
export class ChooseBuff_Canyon_C2S extends message({ subType: optional(1, 'uint32') }) {}

export class ChooseBuffR_Canyon_S2C extends message(talents) {}

/** Asks for other talents. */
export class RefreshBuff_Canyon_C2S extends message({}) {}

export class RefreshBuffR_Canyon_S2C extends message({
  ...talents,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetStageReward_Canyon_C2S extends message({ stageId: optional(1, 'uint32') }) {}

export class GetStageRewardR_Canyon_S2C extends message({
  ...staged,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class BuyChallengeNum_Canyon_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyChallengeNumR_Canyon_S2C extends message({
  ...staged,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** After a battle or at the start of a week. */
export class CanyonStageInfoP_Canyon_S2C extends message({
  stageInfo: optional(1, () => CanyonStageInfo_Canyon_S2C),
}) {}

export class CanyonHeroListP_Canyon_S2C extends message({
  heroList: repeated(1, () => CanyonHeroInfo_Canyon_S2C),
}) {}

export class CanyonBuffInfoP_Canyon_S2C extends message({
  buffInfo: optional(1, () => CanyonBuffInfo_Canyon_S2C),
}) {}

export class CanyonStageRewardP_Canyon_S2C extends message({
  stageRewards: repeated(1, () => CanyonStageReward_Canyon_S2C),
}) {}
