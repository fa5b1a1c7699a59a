import { HeroSectionLO } from '#config/table/heroes';

/** What stands behind a hero's name: "+3" in the third section. */
export const sectionSuffix = (section = 0): string => (section > 0 ? `+${section}` : '');

/** The section that a hero of this level has reached. */
export function sectionOfLevel(level: number): number {
  const rows = HeroSectionLO.store.getValues();
  return rows.findLast((row) => row.level < level)?.id ?? 0;
}

const LEVELS_PER_STAR = 6;

/** How many stars a transform level has turned blue. */
export const transformStars = (transformLevel = 0): number => Math.floor(transformLevel / LEVELS_PER_STAR);
