import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { rewardRows, rewardsOf } from '../ownRewards';
import { RankModule } from '../RankModule';
import type { RankRewardRow, RankTab } from '../RankTab';

/** Number of rewards from which they scroll. Fewer are centred. */
const MIN_SCROLLED = 3;

/** Rewards by place, and those for the present place of the player. */
export class CommonRankRewardSubView extends BaseView<RankTab> {
  override skinName = 'rank/prefabs/view/commonRankRewardSubView';
  private readonly ui = this.parts({
    top_title_lb: Label,
    content: ScrollerListComponent,
    lb_selfRank: Label,
    gp_selfRewards_01: ScrollerListComponent,
    gp_selfRewards_02: ListView,
  });
  private tab: RankTab | undefined;

  override onClose(): void {
    this.tab = undefined;
  }

  override updateView(tab?: RankTab): void {
    if (!tab) return;
    const isNew = tab !== this.tab;
    this.tab = tab;
    this.ui.top_title_lb.string = i18n(tab.titleStr ?? '') || '--';
    const custom = tab.getCustomInfo?.(() => {});
    if (custom) {
      const { rewardData, curSelfRank = 0 } = custom;
      this.ui.content.setData(rewardData);
      this.showOwnRewards(rewardData, curSelfRank);
      return;
    }
    const { rankType = RankingType.Zero, rankSubType, cacheTime } = tab;
    const rows = rewardRows(rankType);
    this.ui.content.setData(rows);
    if (isNew) this.showOwnRewards(rows, undefined);
    RankModule.Ins.getRankList(rankType, rankSubType, cacheTime, (reply) => {
      if (this.tab === tab) this.showOwnRewards(rows, reply?.selfRank?.rank ?? 0);
    });
  }

  /** `place`: 0 for none, undefined while it is unknown. */
  private showOwnRewards(rows: readonly RankRewardRow[], place: number | undefined): void {
    const { lb_selfRank, gp_selfRewards_01: scrolled, gp_selfRewards_02: centred } = this.ui;
    lb_selfRank.string = place === 0 ? i18n('未上榜') : String(place ?? '');
    const rewards = rewardsOf(rows, place ?? 0);
    const scrolls = rewards.length >= MIN_SCROLLED;
    scrolled.setData(scrolls ? rewards : []);
    centred.setData(scrolls ? [] : rewards);
    scrolled.node.active = scrolls;
  }
}
