import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#runtime/readJson';

/** Number of waves that may be lost each day without buying tries. */
export const canyonTries = (): number => Number(ConstLO.get('CanyonChallengeTimes')?.constValue) || 3;

/** Number of tries that can be bought each day. */
export const canyonTriesSold = (): number => Number(ConstLO.get('CanyonBuyTimes')?.constValue) || 2;

/** Costs of drawing other talents to choose from. */
export const otherTalentsCosts = (): readonly Triple[] =>
  readJson<readonly Triple[]>(ConstLO.get('CanyonRefreshBuffCosts')?.constValue);
