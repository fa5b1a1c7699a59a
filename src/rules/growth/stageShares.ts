import type { Triple } from '#config/column/columns';
import { ItemLO } from '#config/table/items';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { passReward } from './earnings';

/**
 * Nobody ever holds such an item: so many of it stand for so many hundredths of what the best stage that its owner has
 * passed gives of a thing. What isn't such an item stays as it is.
 */
export function atStage(amount: Triple, stage: number): Triple {
  const [, item, share] = amount;
  const row = ItemLO.get(item);
  if (row?.type !== ItemType.EPropTypeQuickOutPut) return amount;
  const [type, code] = readJson<readonly [type: number, code: number]>(row.effect);
  const given = passReward(Math.max(1, stage)).find((thing) => thing[0] === type && thing[1] === code);
  return [type, code, Math.max(1, Math.ceil((share * (given?.[2] ?? 0)) / 100))];
}
