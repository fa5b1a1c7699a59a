import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListPanel } from '#module/activity/view/ActCommonListPanel';
import { packRows } from '../packRows';

/** Lantern Packs: packs in a panel that opens alone. */
export class ActView41 extends ActCommonListPanel {
  override getDataList(): ActivityRow[] {
    return packRows(this.act);
  }
}
