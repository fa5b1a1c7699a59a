/** Toys: what they give whoever wears them, and what their next star takes. */
import type { Pair } from '#config/column/columns';
import { HeroArtifactLO, HeroArtifactUpgradeLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import type { Costs } from './costs';

/** Some toys give more to heroes of one kind. */
export const suitsToy = (toy: number, hero: number): boolean => {
  const kind = HeroArtifactLO.get(toy)?.exType ?? 0;
  return !kind || kind === HeroLO.get(hero)?.subType;
};

/** `level`: that of its transform. */
export function toyAttributes(toy: number, hero: number, level = 0): Pair[] {
  const row = HeroArtifactLO.get(toy);
  if (!row) return [];
  const gifts = [...readJson(row.baseAttr), ...(suitsToy(toy, hero) ? readJson(row.exAttr) : [])];
  return transformedGifts(gifts, level);
}

/** What a toy's transform makes of all that it gives. */
export function transformedGifts(gifts: readonly Pair[], level = 0): Pair[] {
  const percent = HeroArtifactUpgradeLO.get(level)?.attr ?? 0;
  return gifts.map(([type, value]) => [type, Math.floor(value * (1 + percent / 100))]);
}

/** The next level of a toy's transform. Only toys with all their stars have one, and only up to the last. */
export const nextToyTransform = (toy: number, level = 0): HeroArtifactUpgradeLO | undefined =>
  HeroArtifactLO.get(toy)?.nextCode === 0 ? HeroArtifactUpgradeLO.get(level + 1) : undefined;

export const toySkills = (toy: number, hero: number): readonly number[] =>
  suitsToy(toy, hero) ? (readJson(HeroArtifactLO.get(toy)?.exSkill) ?? []) : [];

/** Mostly other toys. Nothing at the top. */
export function toyStarCosts(toy: number): Costs | undefined {
  const row = HeroArtifactLO.get(toy);
  return row?.nextCode ? readJson(row.costs) : undefined;
}
