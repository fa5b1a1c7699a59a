import { CanyonAchievementLO, CanyonLO } from '#config/table/dungeons';
import { EntranceTimeLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

/** Number of heroes who guard the canyon for a week, and of the places that fight. The other heroes are in reserve. */
export const [GUARDS, FIGHTING_GUARDS] = [10, 5];
/** Number of waves, the last ones of a player's record, that aren't swept but fought anew each week. */
export const LAST_WAVES = 5;

/** A round lasts from the first to the last weekday, Monday being 1. */
export function isCanyonDay(weekday: number): boolean {
  const [[, , [first, last] = [1, 7]] = []] = readJson(EntranceTimeLO.get(Feature.Canyon)?.timeConfig);
  return weekday >= first && weekday <= last;
}

export const lastWave = (): number => CanyonLO.store.length;

/** A single enemy is a boss. */
export const isBossWave = (wave: number): boolean => readJson(CanyonLO.get(wave)?.creeps).length === 1;

/** The next wave with a boss, counting this one. */
export function nextBossWave(wave: number): number | undefined {
  for (let next = wave; next <= lastWave(); next++) if (isBossWave(next)) return next;
  return undefined;
}

/** Number of waves that a sweep plays for a player who has beaten `record` waves in an earlier round. */
export const sweptWaves = (record: number): number => Math.max(0, record - LAST_WAVES);

/** Waves whose chests can be opened after `beaten` waves. */
export const chestsDue = (beaten: number, claimed: Iterable<number>): number[] => {
  const taken = new Set(claimed);
  return CanyonAchievementLO.store.getKeys().filter((wave) => wave <= beaten && !taken.has(wave));
};
