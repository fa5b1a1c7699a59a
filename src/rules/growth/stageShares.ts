import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import { ItemLO } from '#config/table/items';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { passReward } from './earnings';

/**
 * Amount of a thing for passing a stage. If the stage gives none, the last one before it that does counts, or else the
 * next.
 */
function givenBy(stage: number, type: number, code: number): number {
  const numAt = (at: number) => passReward(at).find((thing) => thing[0] === type && thing[1] === code)?.[2];
  let down = Math.max(1, stage);
  let up = down + 1;
  while (down > 0 && !numAt(down)) down--;
  while (!down && HangUpLO.get(up) && !numAt(up)) up++;
  return numAt(down || up) ?? 0;
}

/**
 * Some reward items are never held: they stand for hundredths of what the owner's highest stage gives of a thing.
 * Returns that thing; all other amounts stay as they are.
 */
export function atStage(amount: Triple, stage: number): Triple {
  const [, item, share] = amount;
  const row = ItemLO.get(item);
  if (row?.type !== ItemType.EPropTypeQuickOutPut) return amount;
  const [type, code] = readJson<readonly [type: number, code: number]>(row.effect);
  return [type, code, Math.max(1, Math.ceil((share * givenBy(stage, type, code)) / 100))];
}
