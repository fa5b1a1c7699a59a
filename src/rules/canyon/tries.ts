import type { Triple } from '#config/column/columns';
import { constAmounts, constNumber } from '#config/constants';

/** Number of waves that may be lost each day without buying tries. */
export const canyonTries = (): number => constNumber('CanyonChallengeTimes', 3);

/** Number of tries that can be bought each day. */
export const canyonTriesSold = (): number => constNumber('CanyonBuyTimes', 2);

/** Costs of drawing other talents to choose from. */
export const otherTalentsCosts = (): readonly Triple[] => constAmounts('CanyonRefreshBuffCosts');
