import type { GetCommonRank_Ranking_C2S, GetCommonRankR_Ranking_S2C } from '#proxy/proto/RankingProto';

export enum RankEventType {
  /** Sent after each reply of the server, even a refusal. */
  GetRankList = 1,
}

export interface RankEvents {
  [RankEventType.GetRankList]: [request: GetCommonRank_Ranking_C2S, reply: GetCommonRankR_Ranking_S2C];
}
