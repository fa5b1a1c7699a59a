import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import { ItemLO } from '#config/table/items';
import { ItemType } from '#proxy/proto/PropProto';
import { readJson } from '#runtime/readJson';
import { passReward } from './earnings';

/** Some things come from a certain stage on, others until one: what the nearest stage that has some gives of them. */
function givenBy(stage: number, type: number, code: number): number {
  const numAt = (at: number) => passReward(at).find((thing) => thing[0] === type && thing[1] === code)?.[2];
  let down = Math.max(1, stage);
  let up = down + 1;
  while (down > 0 && !numAt(down)) down--;
  while (!down && HangUpLO.get(up) && !numAt(up)) up++;
  return numAt(down || up) ?? 0;
}

/**
 * Nobody ever holds such an item: so many of it stand for so many hundredths of what the best stage that its owner has
 * passed gives of a thing. What isn't such an item stays as it is.
 */
export function atStage(amount: Triple, stage: number): Triple {
  const [, item, share] = amount;
  const row = ItemLO.get(item);
  if (row?.type !== ItemType.EPropTypeQuickOutPut) return amount;
  const [type, code] = readJson<readonly [type: number, code: number]>(row.effect);
  return [type, code, Math.max(1, Math.ceil((share * givenBy(stage, type, code)) / 100))];
}
