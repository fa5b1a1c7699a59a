import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { rewardRows, rewardsOf } from '../ownRewards';
import { RankModule } from '../RankModule';
import type { RankRewardRow, RankTab } from '../RankTab';

/** So many rewards scroll. Fewer stand in the middle. */
const MANY = 3;

/** What each place brings, and what the player would get now. */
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
    this.tab = tab;
    this.ui.top_title_lb.string = i18n(tab.titleStr ?? '') || '--';
    const custom = tab.getCustomInfo?.(() => {});
    if (custom) {
      const { rewardData, curSelfRank = 0 } = custom;
      this.ui.content.dataProvider = rewardData;
      this.showOwn(rewardData, curSelfRank);
      return;
    }
    const { rankType = RankingType.Zero, rankSubType, cacheTime } = tab;
    const rows = rewardRows(rankType);
    this.ui.content.dataProvider = rows;
    this.showOwn(rows, 0);
    RankModule.Ins.getRankList(rankType, rankSubType, cacheTime, (reply) => {
      if (this.tab === tab) this.showOwn(rows, reply?.selfRank?.rank ?? 0);
    });
  }

  private showOwn(rows: readonly RankRewardRow[], place: number): void {
    const { lb_selfRank, gp_selfRewards_01: many, gp_selfRewards_02: few } = this.ui;
    lb_selfRank.string = place ? String(place) : i18n('未上榜');
    const rewards = rewardsOf(rows, place);
    const isMany = rewards.length >= MANY;
    many.dataProvider = isMany ? rewards : [];
    few.dataProvider = isMany ? [] : rewards;
    many.node.active = isMany;
  }
}
