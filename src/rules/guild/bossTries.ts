import { constJson } from '#config/constants';

/** The item that pays for a further fight when no more can be bought. */
export const BOSS_TICKET = 30000184;

/** Number of free fights with the guild's boss each day, and of those that can be bought. */
export function bossTries(): { free: number; forSale: number } {
  const [free = 0, forSale = 0] = constJson<readonly number[]>('GuildFortressInitTimes');
  return { free, forSale };
}
