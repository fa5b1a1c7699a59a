import { RankingRewardLO } from '#config/table/tasks';
import { RankingType } from '#proxy/proto/RankingProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, share } from './codes';

/** The first and the last rank of a group, and the factor on its rewards. */
const bands = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 50, 3],
  [51, 200, 2],
  [201, 9999, 1],
] as const;

/** Maximum `worth` for gold. It brings ten stage rewards to the first rank, and one to the last. */
const MAX_GOLD_WORTH = 5;

/**
 * Rewards for the ranks of a list, to be exported with the rows of its feature:
 * `export default [rankRewards(RankingType.RankingTypeQualifying, 5)];`.
 * `worth`: 1 for daily rewards, 5 for weekly ones.
 */
export const rankRewards = (type: RankingType, worth: number) =>
  rows(
    RankingRewardLO,
    blank(RankingRewardLO),
    bands.map(([rankUpper, rankLower, part], band) => ({
      id: type * 100 + band + 1,
      type,
      rankUpper,
      rankLower,
      rewards: [diamonds(10 * part * worth), share(20 * part * Math.min(MAX_GOLD_WORTH, worth))],
    })),
  );

export default [
  rankRewards(RankingType.RankingTypeSeasonArenaDaily, 1),
  rankRewards(RankingType.RankingTypeSeasonArenaWeek, 5),
];
