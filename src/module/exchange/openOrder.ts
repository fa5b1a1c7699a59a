import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { BulkOrder } from './view/Actview88UseView';
import { Actview88UseView } from './views';

/**
 * Opens the dialog for the number of pieces, unless the result of the last purchase `about` the same thing is still to come:
 * by default of the same offer, or of any if the order has no `id`.
 */
export function openOrder(order: BulkOrder, layer = UILayerType.View, about = { id: order.id }): void {
  if (!ActivityModule.Ins.mustWait(order.activityCode, about)) UIMgr.Ins.open(Actview88UseView, layer, order);
}
