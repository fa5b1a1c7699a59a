import { ConstLO } from '#config/table/ConstLO';
import { HeroAwakeLO, HeroLO, HeroUpstarCostsLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import type { Costs } from './costs';
import { groupBy } from './groupBy';
import { remember } from './remember';

/** The step to the next star. */
export interface StarStep {
  /** The hero's code afterwards. */
  readonly code: number;
  /** The player's level that it needs. */
  readonly playerLevel: number;
  readonly costs: Costs;
}

const costsOfStar = remember((row: HeroUpstarCostsLO): Costs => readJson(row.costs));

/** Nothing at the highest star. */
export function nextStar(code: number): StarStep | undefined {
  const row = HeroUpstarCostsLO.get(code);
  return row?.nextCode ? { code: row.nextCode, playerLevel: row.level, costs: costsOfStar(row) } : undefined;
}

const ofKind = groupBy((row: HeroAwakeLO) => row.subType);

/** The row of an awakening, from 1; nothing for kinds that don't go so far. */
export const awakeningOf = (kind: number, awakening: number): HeroAwakeLO | undefined =>
  ofKind(HeroAwakeLO.store, kind).find(({ awakeLevel }) => awakeLevel === awakening);

export interface Awakener {
  readonly code: number;
  readonly stars: number;
  /** 0 before the first. */
  readonly awakening: number;
}

/** The stars from which each awakening is possible. */
export const awakeningStars = (): readonly number[] => readJson(ConstLO.get('HeroAwakenStars')?.constValue);

/** The awakening that is due now. It comes before further stars; heroes who cannot awaken just go on. */
export function dueAwakening({ code, stars, awakening }: Awakener): HeroAwakeLO | undefined {
  const due = awakeningStars().filter((star) => stars >= star).length;
  return due > awakening ? awakeningOf(HeroLO.get(code)?.subType ?? 0, awakening + 1) : undefined;
}
