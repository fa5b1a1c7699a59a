import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#runtime/readJson';

/** Waves that may be lost each day, where no more tries were bought. */
export const canyonTries = (): number => Number(ConstLO.get('CanyonChallengeTimes')?.constValue) || 3;

/** So many more are sold each day. */
export const canyonTriesSold = (): number => Number(ConstLO.get('CanyonBuyTimes')?.constValue) || 2;

/** What other talents cost. */
export const otherTalentsCosts = (): readonly Triple[] =>
  readJson<readonly Triple[]>(ConstLO.get('CanyonRefreshBuffCosts')?.constValue);
