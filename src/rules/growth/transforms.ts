/** The transform of heroes. Each sixth level turns one of a hero's stars blue. */
import type { Pair } from '#config/column/columns';
import { HeroTransformLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import { groupBy } from './groupBy';

const LEVELS_PER_STAR = 6;
const rows = groupBy<HeroTransformLO>(({ code }) => code);

/** Number of stars that are blue at a transform level. */
export const transformStars = (level = 0): number => Math.floor(level / LEVELS_PER_STAR);

/** All levels that a hero can reach, from 0. */
export const transformRows = (hero: number): readonly HeroTransformLO[] => rows(HeroTransformLO.store, hero);

export const transformRow = (hero?: number, level?: number): HeroTransformLO | undefined =>
  hero === undefined || level === undefined
    ? undefined
    : transformRows(hero).find(({ transformLevel }) => transformLevel === level);

/** Seconds by which a watched advertisement shortens the wait, and number of advertisements that count each day. */
export const [AD_SECONDS, MAX_ADS] = [30 * 60, 5];

const reached = (hero: number, level: number) =>
  transformRows(hero).filter(({ transformLevel }) => transformLevel <= level);

/** Attributes from all levels up to this one. */
export const transformGifts = (hero: number, level = 0): Pair[] =>
  level ? reached(hero, level).flatMap(({ attr }) => readJson(attr)) : [];

/**
 * The first talents from which the hero still has to choose one; empty if it has chosen from all that it has reached.
 */
export const dueTalents = (hero: number, level = 0, taken: readonly number[] = []): readonly number[] =>
  reached(hero, level)
    .map(({ talent }) => readJson(talent))
    .find((talents) => talents.length && !talents.some((each) => taken.includes(each))) ?? [];
