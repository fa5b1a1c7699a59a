import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#runtime/readJson';

/** Rewards for binding a phone. */
export const bindingGift = (): readonly Triple[] =>
  readJson<readonly Triple[]>(ConstLO.get('BindingGiftShow')?.constValue) ?? [];
