import type { OfferRowData } from '#component/ui/row/OfferRow';
import { RowState } from '#component/ui/row/RowState';
import { HeroStarHandbookLO } from '#config/table/heroes';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { claimScore } from '../claimScore';

/** All rewards of the star score. They are claimed one after the other. */
export class HandBookScoreRewardView extends BasePanel {
  override skinName = 'handBook/prefabs/view/handBookScoreRewardView';
  private readonly ui = this.parts({
    scoreList: ScrollerListComponent,
    myScoreTxt: Label,
    ConfirmBtn: GameButton,
  });

  override initRunData(): void {
    const { scoreList } = this.ui;
    scoreList.setData(this.rows());
    const next = HeroModule.Ins.nextStarTarget?.id;
    const index = HeroStarHandbookLO.store.getValues().findIndex(({ id }) => id === next);
    // The last claimed reward stays visible above the next one.
    scoreList.scrollToIndex(Math.max(0, index - 1));
  }

  override updateView(): void {
    this.ui.myScoreTxt.string = i18n`我的积分：${this.score}`;
    this.ui.scoreList.setData(this.rows(), { keepPlace: true });
  }

  override addEvents(): void {
    this.onTap(this.ui.ConfirmBtn, () => this.close());
    this.hear(HeroModule.Ins, EHeroEventType.HeroStarHandBookReward, this.updateView);
  }

  private get score(): number {
    return HeroModule.Ins.getCommonInfo()?.starExp ?? 0;
  }

  private rows(): OfferRowData[] {
    const heroes = HeroModule.Ins;
    const next = heroes.nextStarTarget?.id;
    return HeroStarHandbookLO.store.getValues().map(({ id, reward }) => {
      const isReached = this.score >= id;
      const isNext = id === next && isReached;
      const isDone = heroes.isStarTargetRewardGet(id);
      return {
        state: isDone ? RowState.Done : isNext ? RowState.Ready : RowState.Open,
        title: i18n`积分达到${id}`,
        note: isDone ? '' : `${Math.min(this.score, id)}/${id}`,
        rewards: readJson(reward),
        action: isReached && !isDone && !isNext ? i18n('待领取') : undefined,
        onTap: isReached && !isDone ? claimScore : undefined,
      };
    });
  }
}
