/** How heroes are transformed: level by level, and each six levels turn a star blue. */
import { HeroTransformLO } from '#config/table/heroes';
import { groupBy } from './groupBy';

const LEVELS_PER_STAR = 6;
const rows = groupBy<HeroTransformLO>(({ code }) => code);

/** How many stars a transform level has turned blue. */
export const transformStars = (level = 0): number => Math.floor(level / LEVELS_PER_STAR);

/** All levels that a hero can reach, from 0. */
export const transformRows = (hero: number): readonly HeroTransformLO[] => rows(HeroTransformLO.store, hero);

export const transformRow = (hero?: number, level?: number): HeroTransformLO | undefined =>
  hero === undefined || level === undefined
    ? undefined
    : transformRows(hero).find(({ transformLevel }) => transformLevel === level);
