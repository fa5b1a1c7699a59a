import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { RefiningPayment } from '#proxy/proto/FishingProto';
import { readJson } from '#runtime/readJson';

/** Price of one refining, in diamonds or in items. */
export function refiningCost(payment: RefiningPayment): Triple {
  const key =
    payment === RefiningPayment.Money ? 'FishingEquipRefreshCostMoney' : 'FishingEquipRefreshCostItem';
  const [[type, code, num = 1]] = readJson<readonly Triple[]>(ConstLO.get(key)?.constValue);
  return [type, code, num];
}
