import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListPanel } from '#module/activity/view/ActCommonListPanel';
import { exchange } from '#rules/activities/exchange';
import { offerRows, tapOffer, tokenOf } from '../offerRows';

/** The Pumpkin Shop: a festival's shop in a panel of its own. */
export class ActView2122 extends ActCommonListPanel {
  override skinName = 'activity/prefabs/views/halloween/ActView2122';

  override getDataList(): ActivityRow[] {
    const part = this.act.read(exchange);
    if (!part) return [];
    const token = tokenOf(part.config);
    const loader = token && EntityDataLoader.Ins.getDataLoader(token);
    if (loader) this.updateItemOneShow(loader);
    const { targeted } = part.data;
    return offerRows(this.code, part.config, targeted, (row) => tapOffer(this.act, row), true);
  }
}
