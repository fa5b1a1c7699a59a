import { RankingRewardLO } from '#config/table/tasks';
import { RankingType_Ranking_Enum as List } from '#proxy/proto/RankingProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold } from './codes';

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

/** What a list brings: a day's worth, or that of a week. */
const lists = [
  [List.RankingTypeSeasonArenaDaily, 1],
  [List.RankingTypeSeasonArenaWeek, 5],
] as const;

export default [
  rows(
    RankingRewardLO,
    blank(RankingRewardLO),
    lists.flatMap(([type, worth]) =>
      bands.map(([rankUpper, rankLower, share], band) => ({
        ...blank(RankingRewardLO),
        id: type * 100 + band + 1,
        type,
        rankUpper,
        rankLower,
        rewards: [diamonds(10 * share * worth), gold(5000 * share * worth)],
      })),
    ),
  ),
];
