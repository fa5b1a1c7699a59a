/** Toys: what they give whoever wears them, and what their next star takes. */
import type { Pair } from '#config/column/columns';
import { HeroArtifactLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#framework/runtime/readJson';
import type { Costs } from './costs';

/** Some toys give more to heroes of one kind. */
export const suitsToy = (toy: number, hero: number): boolean => {
  const kind = HeroArtifactLO.get(toy)?.exType ?? 0;
  return !kind || kind === HeroLO.get(hero)?.subType;
};

export function toyAttributes(toy: number, hero: number): Pair[] {
  const row = HeroArtifactLO.get(toy);
  if (!row) return [];
  return [...readJson(row.baseAttr), ...(suitsToy(toy, hero) ? readJson(row.exAttr) : [])];
}

export const toySkills = (toy: number, hero: number): readonly number[] =>
  suitsToy(toy, hero) ? (readJson(HeroArtifactLO.get(toy)?.exSkill) ?? []) : [];

/** Mostly other toys. Nothing at the top. */
export function toyStarCosts(toy: number): Costs | undefined {
  const row = HeroArtifactLO.get(toy);
  return row?.nextCode ? readJson(row.costs) : undefined;
}
