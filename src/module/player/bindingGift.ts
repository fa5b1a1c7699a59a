import type { Triple } from '#config/column/columns';
import { constAmounts } from '#config/constants';

/** Rewards for binding a phone. */
export const bindingGift = (): readonly Triple[] => constAmounts('BindingGiftShow');
