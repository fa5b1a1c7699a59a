import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#framework/runtime/readJson';
import type { EntityRecord, EntityTriple } from '#framework/service/entity/EntityTypes';

/** What a player gets for binding a phone. */
export function bindingGift(): EntityRecord[] {
  const gift = readJson<EntityTriple[]>(ConstLO.get('BindingGiftShow')?.constValue) ?? [];
  return gift.map(([type, code, num]) => ({ type, code, num }));
}
