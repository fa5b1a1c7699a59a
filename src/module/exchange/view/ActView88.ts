import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { exchange, type Offers } from '#rules/activities/exchange';
import { offerRows, tapOffer, tokenOf } from '../offerRows';

/** Diamonds: a shop that takes an item or a currency, and shows how much of it the player has. */
export class ActView88 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    const part = this.act.read(exchange);
    if (!part) return [];
    this.showToken(part.config);
    return offerRows(this.code, part.config, part.data.targeted, (row) => tapOffer(this.act, row));
  }

  protected showToken(offers: Offers): void {
    const token = tokenOf(offers);
    const loader = token && EntityDataLoader.Ins.getDataLoader(token);
    if (loader) this.updateItemOneShow(loader);
  }
}
