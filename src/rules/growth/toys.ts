/** Toys: what they give their wearers, and what their next star costs. */
import type { Pair } from '#config/column/columns';
import { HeroArtifactLO, HeroArtifactUpgradeLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import type { Costs } from './costs';

/** Whether a toy gives this hero its extra attributes and skills, which some toys have for one kind of hero only. */
export const suitsToy = (toy: number, hero: number): boolean => {
  const kind = HeroArtifactLO.get(toy)?.exType ?? 0;
  return !kind || kind === HeroLO.get(hero)?.subType;
};

/** `level` is that of the toy's transform. */
export function toyAttributes(toy: number, hero: number, level = 0): Pair[] {
  const row = HeroArtifactLO.get(toy);
  if (!row) return [];
  const gifts = [...readJson(row.baseAttr), ...(suitsToy(toy, hero) ? readJson(row.exAttr) : [])];
  return transformedGifts(gifts, level);
}

/** Raises a toy's attributes by the percentage of its transform. */
export function transformedGifts(gifts: readonly Pair[], level = 0): Pair[] {
  const percent = HeroArtifactUpgradeLO.get(level)?.attr ?? 0;
  return gifts.map(([type, value]) => [type, Math.floor(value * (1 + percent / 100))]);
}

/** The next level of a toy's transform. Only toys with all their stars have one, and only up to the last. */
export const nextToyTransform = (toy: number, level = 0): HeroArtifactUpgradeLO | undefined =>
  HeroArtifactLO.get(toy)?.nextCode === 0 ? HeroArtifactUpgradeLO.get(level + 1) : undefined;

export const toySkills = (toy: number, hero: number): readonly number[] =>
  suitsToy(toy, hero) ? readJson(HeroArtifactLO.get(toy)?.exSkill) : [];

/** Costs of the next star, mostly other toys; undefined at the highest one. */
export function toyStarCosts(toy: number): Costs | undefined {
  const row = HeroArtifactLO.get(toy);
  return row?.nextCode ? readJson(row.costs) : undefined;
}
