import { ConstLO } from '#config/table/ConstLO';
import type { EntityRecord, EntityTriple } from '#framework/service/entity/EntityTypes';
import { readJson } from '#runtime/readJson';

/** Rewards for binding a phone. */
export function bindingGift(): EntityRecord[] {
  const gift = readJson<EntityTriple[]>(ConstLO.get('BindingGiftShow')?.constValue) ?? [];
  return gift.map(([type, code, num]) => ({ type, code, num }));
}
