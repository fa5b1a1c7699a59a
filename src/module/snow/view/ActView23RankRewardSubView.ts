import { CommonRankAndRewardPanelViewType as Page, tabItem } from '#module/rank/RankEnumType';
import { CommonRankAndRewardPanel, type RankPanelData } from '#module/rank/view/CommonRankAndRewardPanel';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { RankingType } from '#proxy/proto/RankingProto';

const page = (rankType: RankingType, tab: string, titleStr: string, rankSubType: number) => ({
  viewType: Page.REWARD,
  rankType,
  rankSubType,
  titleStr,
  tabbarData: tabItem(tab),
});

/** Rewards of a day's contest, by rank of the player and of the guild. Opened with the contest's activity code. */
export class ActView23RankRewardSubView extends CommonRankAndRewardPanel {
  override updateView(data?: RankPanelData | number): void {
    if (typeof data === 'object') super.updateView(data);
    else {
      const code = data || ActivityType.ResourceRanking;
      super.updateView({
        viewConfig: [
          page(RankingType.RankingTypeActivity23Player, '个人奖励', '个人结算', code),
          page(RankingType.RankingTypeActivity23Guild, '联盟奖励', '联盟结算', code),
        ],
      });
    }
  }
}
