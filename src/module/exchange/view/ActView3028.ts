import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { exchange } from '#rules/activities/exchange';
import { offerRows, showOffers, tapOffer } from '../offerRows';

/** Fair: the shop of a festival, as a page of its window. */
export class ActView3028 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView3028';
  private readonly ui = this.parts({ list: ScrollerListComponent });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(exchange);
    const { config = [], data } = part ?? {};
    const rows = offerRows(this.code, config, data?.targeted ?? [], (row) => tapOffer(this.act, row), true);
    showOffers(this.ui.list, rows, params !== undefined);
  }
}
