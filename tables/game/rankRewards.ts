import { RankingRewardLO } from '#config/table/tasks';
import { RankingType } from '#proxy/proto/RankingProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, share } from './codes';

/** The first and the last place, and how much they get. */
const bands = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 50, 3],
  [51, 200, 2],
  [201, 9999, 1],
] as const;

/** No list brings more gold than that of a week: as much as ten stages to the first, as much as one to the last. */
const MOST = 5;

/**
 * What a list brings to those who stand in it: `export default [rankRewards(RankingType.RankingTypeQualifying, 5)];` among a feature's
 * rows. `worth`: 1 for what comes each day, 5 for each week.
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
      rewards: [diamonds(10 * part * worth), share(20 * part * Math.min(MOST, worth))],
    })),
  );

export default [
  rankRewards(RankingType.RankingTypeSeasonArenaDaily, 1),
  rankRewards(RankingType.RankingTypeSeasonArenaWeek, 5),
];
