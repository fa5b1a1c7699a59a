import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { BulkOrder } from './view/Actview88UseView';
import { Actview88UseView } from './views';

/** Opens the dialog for the number of pieces, unless the result of the last purchase is still to come. */
export function openOrder(order: BulkOrder, layer = UILayerType.View): void {
  if (!ActivityModule.Ins.mustWait(order.activityCode)) UIMgr.Ins.open(Actview88UseView, layer, order);
}
