import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListPanel } from '#module/activity/view/ActCommonListPanel';
import { claimRow } from '../claimRow';
import { roundRows } from '../roundRows';

/** Festival Tasks: tasks in rounds, in a panel that opens alone. */
export class ActView20 extends ActCommonListPanel {
  override getDataList(): ActivityRow[] {
    return roundRows(this.act, this);
  }

  override onBtnTap(row: ActivityRow): void {
    claimRow(this.act, row);
  }
}
