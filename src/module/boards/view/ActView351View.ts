import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { flowers } from '#rules/activities/flowers';
import { ActView351Comp, type ActView351Row } from '../items/ActView351Comp';

/** Roses: the heroes, ranked by the flowers that all players have given them. */
export class ActView351View extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/351/ActView351View';
  private readonly ui = this.parts({
    first: ActView351Comp,
    second: ActView351Comp,
    third: ActView351Comp,
    rankList: ScrollerListComponent,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    // Other players have given flowers since the last visit.
    if (params) ActivityModule.Ins.askForData(this.code);
    const part = this.act.read(flowers);
    if (!part) return;
    const { first, second, third, rankList } = this.ui;
    const rows = part.data.ranks.map(
      ({ hero, flowers }, place): ActView351Row => ({ rank: place + 1, heroCode: hero, num: flowers }),
    );
    for (const [place, step] of [first, second, third].entries()) {
      step.node.active = rows[place] !== undefined;
      if (rows[place]) step.data = rows[place];
    }
    const others = rows.slice(3);
    rankList.setData(others, { keepPlace: !params });
  }
}
