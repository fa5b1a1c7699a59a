import { RankingRewardLO } from '#config/table/tasks';
import type { RankingType } from '#proxy/proto/RankingProto';
import { readJson } from '#runtime/readJson';
import type { Amount } from '../entities';

/** Reward for a rank in a ranking. */
export function rankReward(list: RankingType, place: number): readonly Amount[] {
  const covers = ({ type, rankUpper, rankLower }: RankingRewardLO) =>
    type === list && place >= rankUpper && place <= rankLower;
  return readJson(RankingRewardLO.store.find(covers)?.rewards);
}
