import type { RankTab } from '#module/rank/RankTab';
import { CommonRankSubView } from '#module/rank/view/CommonRankSubView';
import { QualifyingUtils } from '../QualifyingUtils';

/** The ranking of the ladder, by league and stars. */
export class QaulifyingRankView extends CommonRankSubView {
  override skinName = 'qualifying/prefabs/qaulifyingRankView';

  override updateView(tab?: RankTab): void {
    const decorateValueFunc = (level: number) => (level ? QualifyingUtils.getLevelName(level) : '-');
    super.updateView(tab && { ...tab, rankTypeTxt: '段位', decorateValueFunc });
  }
}
