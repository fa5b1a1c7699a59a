import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { packRows } from '../packRows';

/** Packs for a day, a week or a month. Each kind is a tab. */
export class ActView6 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    return packRows(this.act);
  }
}
