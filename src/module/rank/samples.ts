import { samples } from '#framework/view/samples';
import { EntityType } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { RankConfig } from './RankConfig';
import { CommonRankAndRewardPanelViewType as Page } from './RankEnumType';
import type { RankTab } from './RankTab';
import * as views from './views';

const diamonds = [{ type: EntityType.EEntityTypeMoney, code: 1, num: 50 }];

/** One tab of each kind of page. */
const tabs: readonly RankTab[] = [
  ...(RankConfig.GuajiRankView ?? []).slice(0, 1),
  { viewType: Page.REWARD, rankType: RankingType.RankingTypeSeasonArenaDaily, titleStr: '每日结算' },
  {
    viewType: Page.SHOW_REWARD,
    titleStr: '奖励详情',
    titleBar: { title_01: '伤害', title_02: '奖励' },
    getRewardList: () =>
      [10_000, 50_000, 200_000].map((goal, i) => ({
        targetDesc: String(goal),
        rewards: diamonds,
        isReceive: i === 0,
      })),
  },
  {
    viewType: Page.TOP_REWARD,
    rankType: RankingType.RankingTypeSeasonArenaWeek,
    titleStr: '奖励',
    topTipTxt: '每次挑战奖励',
    getTopRerward: () => diamonds,
  },
];

export default samples(views, {
  CommonRankAndRewardPanel: () => ({ viewConfig: tabs }),
  CommonRankSubView: () => tabs[0],
  CommonRankRewardSubView: () => tabs[1],
  CommonRankShowRewardView: () => tabs[2],
  CommonRankRewardAndTopRewardView: () => tabs[3],
});
