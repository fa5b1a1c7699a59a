import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListPanel } from '#module/activity/view/ActCommonListPanel';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { packRows } from '../packRows';

/** Lantern Packs: packs in a panel that opens alone. */
export class ActView41 extends ActCommonListPanel {
  override getDataList(): ActivityRow[] {
    return packRows(this.act);
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(RechargeModule.Ins, RechargeModuleEventType.GoodListUpdated, () => this.updateView());
  }
}
