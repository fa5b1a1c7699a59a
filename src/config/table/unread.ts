/**
 * Tables of the main file that no feature reads yet. The first feature that needs one adds its columns and moves it to
 * the file of its topic.
 */
import { int } from '../column/columns';
import { keyedTable } from '../keyedTable';

export class AbyssMazeConditionLO extends keyedTable({ code: int }) {}
export class ActivityCopyLO extends keyedTable({ code: int }) {}
export class ArenaChallengeRewardLO extends keyedTable({ code: int }) {}
export class ArenaHRankRewardLO extends keyedTable({ code: int }) {}
export class ArenaRankRewardLO extends keyedTable({ code: int }) {}
export class ArenaRewardsLO extends keyedTable({ code: int }) {}
export class BroadcastLinkLO extends keyedTable({ code: int }) {}
export class BroadcastSentencesLO extends keyedTable({ code: int }) {}
export class CanyonBuffPoolLO extends keyedTable({ code: int }) {}
export class CreepFactorLO extends keyedTable({ code: int }) {}
export class CreepLevelLO extends keyedTable({ code: int }) {}
export class CycleActivityLO extends keyedTable({ code: int }) {}
export class DailyFortressLO extends keyedTable({ code: int }) {}
export class DailyStageLO extends keyedTable({ code: int }) {}
export class FishingColorPoolLO extends keyedTable({ code: int }) {}
export class FishingEscapeLO extends keyedTable({ code: int }) {}
export class FishRandomOrderLO extends keyedTable({ code: int }) {}
export class FishRandomStarLO extends keyedTable({ code: int }) {}
export class GashaponItemsLO extends keyedTable({ code: int }) {}
export class GashaponTimesLO extends keyedTable({ code: int }) {}
export class GiftLO extends keyedTable({ code: int }) {}
export class HeroArtifactSectionLO extends keyedTable({ code: int }) {}
export class HeroChallengeBuffLO extends keyedTable({ code: int }) {}
export class HeroChallengePoolLO extends keyedTable({ code: int }) {}
export class HeroChallengeStageLO extends keyedTable({ code: int }) {}
export class HeroHaloLO extends keyedTable({ code: int }) {}
export class NihilityLO extends keyedTable({ code: int }) {}
export class OperationLO extends keyedTable({ code: int }) {}
export class RechargeLevelLO extends keyedTable({ code: int }) {}
export class RefreshShopPetLO extends keyedTable({ code: int }) {}
export class RelationRewardLO extends keyedTable({ code: int }) {}
export class TargetRewardsLO extends keyedTable({ code: int }) {}
export class TargetTaskChapterLO extends keyedTable({ code: int }) {}
export class TouchGoldHandRewardsLO extends keyedTable({ code: int }) {}
