import type { Triple } from '#config/column/columns';
import { constAmounts } from '#config/constants';
import { RefiningPayment } from '#proxy/proto/FishingProto';

/** Price of one refining, in diamonds or in items. */
export function refiningCost(payment: RefiningPayment): Triple {
  const key =
    payment === RefiningPayment.Money ? 'FishingEquipRefreshCostMoney' : 'FishingEquipRefreshCostItem';
  const [[type, code, num = 1]] = constAmounts(key);
  return [type, code, num];
}
