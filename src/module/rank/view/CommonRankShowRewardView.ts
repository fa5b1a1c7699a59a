import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { i18n } from '#runtime/i18n';
import type { RankTab } from '../RankTab';

/** Rewards for reaching each target. */
export class CommonRankShowRewardView extends BaseView<RankTab> {
  override skinName = 'rank/prefabs/view/commonRankShowRewardView';
  private readonly ui = this.parts({
    top_title_lb: Label,
    title_01: Label,
    title_02: Label,
    content: ScrollerListComponent,
  });

  override updateView(tab?: RankTab): void {
    if (!tab) return;
    const { top_title_lb, title_01, title_02, content } = this.ui;
    top_title_lb.string = i18n(tab.titleStr ?? '');
    title_01.string = i18n(tab.titleBar?.title_01 ?? '成就');
    title_02.string = i18n(tab.titleBar?.title_02 ?? '奖励');
    content.setData(tab.getRewardList?.() ?? []);
  }
}
