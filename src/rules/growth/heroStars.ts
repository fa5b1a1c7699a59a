import { constJson } from '#config/constants';
import { HeroAwakeLO, HeroLO, HeroUpstarCostsLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import type { Costs } from './costs';
import { groupBy } from './groupBy';
import { remember } from './remember';

/** The step to the next star. */
interface StarStep {
  /** The hero's code with that star. */
  readonly code: number;
  /** The player level that the step requires. */
  readonly playerLevel: number;
  readonly costs: Costs;
}

const costsOfStar = remember((row: HeroUpstarCostsLO): Costs => readJson(row.costs));

/** Undefined at the highest star. */
export function nextStar(code: number): StarStep | undefined {
  const row = HeroUpstarCostsLO.get(code);
  return row?.nextCode ? { code: row.nextCode, playerLevel: row.level, costs: costsOfStar(row) } : undefined;
}

const ofKind = groupBy((row: HeroAwakeLO) => row.subType);

/** The row of an awakening, from 1; undefined for kinds of heroes that don't have it. */
export const awakeningOf = (kind: number, awakening: number): HeroAwakeLO | undefined =>
  ofKind(HeroAwakeLO.store, kind).find(({ awakeLevel }) => awakeLevel === awakening);

interface Awakener {
  readonly code: number;
  readonly stars: number;
  /** 0 before the first awakening. */
  readonly awakening: number;
}

/** Number of stars that each awakening requires. */
export const awakeningStars = (): readonly number[] => constJson('HeroAwakenStars');

/** The awakening that is possible now. It comes before further stars; heroes who can't awaken just go on. */
export function dueAwakening({ code, stars, awakening }: Awakener): HeroAwakeLO | undefined {
  const due = awakeningStars().filter((star) => stars >= star).length;
  return due > awakening ? awakeningOf(HeroLO.get(code)?.subType ?? 0, awakening + 1) : undefined;
}
