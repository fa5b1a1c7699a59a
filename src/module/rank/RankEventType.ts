import type { GetCommonRank_Ranking_C2S, GetCommonRankR_Ranking_S2C } from '#proxy/proto/RankingProto';

export enum RankEventType {
  /** After each answer of the server, also one that refuses. */
  GetRankList = 1,
}

export interface RankEvents {
  [RankEventType.GetRankList]: [request: GetCommonRank_Ranking_C2S, reply: GetCommonRankR_Ranking_S2C];
}
