import { RankingRewardLO } from '#config/table/tasks';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { type UnlockCondition, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { readJson } from '#runtime/readJson';
import type { RankReward, RankRewardRow } from './RankTab';

/** Rewards of a ranking by place, the best first. */
export function rewardRows(rankType: number): RankRewardRow[] {
  return RankingRewardLO.store
    .getValues()
    .filter(({ type }) => type === rankType)
    .sort((a, b) => a.rankUpper - b.rankUpper)
    .map((row, index) => {
      const { rankUpper, rankLower } = row;
      return { rewardInfo: { rank: rankUpper, rankUpper, rankLower, rewards: shownRewards(row) }, index };
    });
}

export function rewardsOf(rows: readonly RankRewardRow[], place: number): RankReward['rewards'] {
  const covers = ({ rewardInfo: { rankUpper, rankLower } }: RankRewardRow) =>
    place > 0 && rankUpper <= place && place <= rankLower;
  return rows.find(covers)?.rewardInfo.rewards ?? [];
}

/** Rewards of a table row. Its extra rewards are included only if the player meets their condition. */
function shownRewards({ rewards, rewardsDesc, extraReward, extraCondition }: RankingRewardLO): EntityLike[] {
  const extras = extraReward?.entites ?? [];
  const allowed =
    extras.length > 0 && UnlockMgr.Ins.checkPassForInfo(readJson<UnlockCondition>(extraCondition));
  return [...readJson(rewards), ...readJson(rewardsDesc), ...(allowed ? extras : [])];
}
