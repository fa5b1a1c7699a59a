import { CanyonAchievementLO, CanyonLO } from '#config/table/dungeons';
import { EntranceTimeLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

/** So many heroes guard the canyon for a week. Those at the first places fight, the others wait for their turn. */
export const [GUARDS, IN_FRONT] = [10, 5];
/** The last waves of a record are fought each week anew. */
export const LAST_WAVES = 5;

/** A round lasts from the first to the last weekday, Monday being 1. */
export function isCanyonDay(weekday: number): boolean {
  const [[, , [first, last] = [1, 7]] = []] = readJson(EntranceTimeLO.get(Feature.Canyon)?.timeConfig);
  return weekday >= first && weekday <= last;
}

export const lastWave = (): number => CanyonLO.store.length;

/** Somebody who comes alone is a boss. */
export const isBossWave = (wave: number): boolean => readJson(CanyonLO.get(wave)?.creeps).length === 1;

/** The next wave with a boss, from this one on. */
export function nextBossWave(wave: number): number | undefined {
  for (let next = wave; next <= lastWave(); next++) if (isBossWave(next)) return next;
  return undefined;
}

/** The waves that a sweep plays for whoever has beaten so many in an earlier round. */
export const sweptWaves = (record: number): number => Math.max(0, record - LAST_WAVES);

/** Waves whose chest waits, when so many are beaten. */
export const chestsDue = (beaten: number, claimed: Iterable<number>): number[] => {
  const taken = new Set(claimed);
  return CanyonAchievementLO.store.getKeys().filter((wave) => wave <= beaten && !taken.has(wave));
};
