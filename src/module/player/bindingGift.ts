import { ConstLO } from '#config/table/ConstLO';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { readJson } from '#runtime/readJson';

/** Rewards for binding a phone. */
export const bindingGift = (): readonly EntityTriple[] =>
  readJson<readonly EntityTriple[]>(ConstLO.get('BindingGiftShow')?.constValue) ?? [];
