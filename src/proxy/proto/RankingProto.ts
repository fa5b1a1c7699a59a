import { message, optional, repeated } from '#runtime/codec/wire/message';
import { CommonRankItem_GameDef_S2C, TeamCommonRankItem_GameDef_S2C } from './GameDefProto';

export * from './ranking/kinds';

const asked = {
  /** `RankingType_Ranking_Enum` */
  rankType: optional(1, 'uint32'),
  /** `RankingSubType_Ranking_Enum` or an activity's code. */
  rankSubType: optional(2, 'uint32'),
};

const ranked = {
  /** The player's or the player's guild's own row. */
  selfRank: optional(2, () => CommonRankItem_GameDef_S2C),
  /** From the first place on. */
  ranks: repeated(3, () => CommonRankItem_GameDef_S2C),
};

export class GetCommonRank_Ranking_C2S extends message(asked) {}

export class GetCommonRankR_Ranking_S2C extends message({ err: optional(1, 'uint32'), ...ranked }) {}

export class GetTeamCommonRank_Ranking_C2S extends message(asked) {}

export class GetTeamCommonRankR_Ranking_S2C extends message({
  err: optional(1, 'uint32'),
  selfRank: optional(2, () => TeamCommonRankItem_GameDef_S2C),
  ranks: repeated(3, () => TeamCommonRankItem_GameDef_S2C),
}) {}

export class CommonRankP_Ranking_S2C extends message({ rankType: optional(1, 'uint32'), ...ranked }) {}
