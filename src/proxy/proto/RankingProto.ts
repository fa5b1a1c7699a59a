import { message, optional, repeated } from '#runtime/codec/wire/message';
import { CommonRankItem_GameDef_S2C, TeamCommonRankItem_GameDef_S2C } from './GameDefProto';

export * from './ranking/kinds';

const rankingKey = {
  /** `RankingType_Ranking_Enum` */
  rankType: optional(1, 'uint32'),
  /** `RankingSubType_Ranking_Enum` or an activity's code. */
  rankSubType: optional(2, 'uint32'),
};

const ranked = {
  /** The row of the player, or of the player's guild. */
  selfRank: optional(2, () => CommonRankItem_GameDef_S2C),
  /** Sorted by rank, the first one first. */
  ranks: repeated(3, () => CommonRankItem_GameDef_S2C),
};

export class GetCommonRank_Ranking_C2S extends message(rankingKey) {}

export class GetCommonRankR_Ranking_S2C extends message({ err: optional(1, 'uint32'), ...ranked }) {}

export class GetTeamCommonRank_Ranking_C2S extends message(rankingKey) {}

export class GetTeamCommonRankR_Ranking_S2C extends message({
  err: optional(1, 'uint32'),
  selfRank: optional(2, () => TeamCommonRankItem_GameDef_S2C),
  ranks: repeated(3, () => TeamCommonRankItem_GameDef_S2C),
}) {}

export class CommonRankP_Ranking_S2C extends message({ rankType: optional(1, 'uint32'), ...ranked }) {}
