import { Label } from '#engine/text/Label';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';
import type { RankTab } from '../RankTab';
import { CommonRankRewardSubView } from './CommonRankRewardSubView';

/** Rewards by place, below the rewards that every player gets. */
export class CommonRankRewardAndTopRewardView extends CommonRankRewardSubView {
  override skinName = 'rank/prefabs/view/commonRankRewardAndTopRewardView';
  private readonly top = this.parts({ top_reward_tip_lb: Label, top_reward_list: ListView });

  override updateView(tab?: RankTab): void {
    super.updateView(tab);
    if (!tab) return;
    this.top.top_reward_tip_lb.string = i18n(tab.topTipTxt ?? '---');
    this.top.top_reward_list.setData(tab.getTopRerward?.() ?? []);
  }
}
