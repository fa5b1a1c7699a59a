import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { claimRow } from '../claimRow';
import { roundRows } from '../roundRows';

/** Summons and Harvest: tasks in rounds. */
export class ActView10 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    return roundRows(this.act, this, true);
  }

  override onBtnTap(row: ActivityRow): void {
    claimRow(this.act, row);
  }
}
