import { CreepLO } from '#config/table/CreepLO';
import { HeroLO } from '#config/table/heroes';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { loaderOf } from '#module/hero/loaderOf';
import { tryReadJson } from '#runtime/tryReadJson';

/** Boss of a line-up of monsters: the last one that is marked as boss, else the first. */
export function bossCreep(lineUp: string): number | undefined {
  const creeps = tryReadJson<readonly (readonly [code: number, isBoss?: number])[]>(lineUp) ?? [];
  const [boss] = creeps.findLast(([, isBoss]) => isBoss) ?? creeps[0] ?? [];
  return boss;
}

/** The hero whose looks a line-up's boss has; undefined if the tables don't have it. */
export function bossOf(lineUp: string): HeroDataLoader | undefined {
  const hero = HeroLO.get(CreepLO.get(bossCreep(lineUp) ?? 0)?.heroId ?? 0);
  return hero && loaderOf({ code: hero.code });
}
