import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#runtime/readJson';

/** The item that pays for one more fight once no more are for sale. */
export const BOSS_TICKET = 30000184;

/** Fights with the guild's boss that each day brings, and how many more can be bought. */
export function bossTries(): { free: number; forSale: number } {
  const [free = 0, forSale = 0] = readJson<readonly number[]>(
    ConstLO.get('GuildFortressInitTimes')?.constValue,
  );
  return { free, forSale };
}
