import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type Costs, canPay } from '#rules/growth/costs';
import { HeroUtils, held } from './HeroUtils';

export enum GrowthKind {
  Level = 0,
  Section = 1,
  /** There is nothing left to gain. */
  Top = 2,
}

/** What one tap can do for a hero, or for the summoner. */
export interface GrowthStep {
  readonly kind: GrowthKind;
  /** How many at once. */
  readonly levels: number;
  readonly cost: Costs;
  /** Whether it can be had now, as far as a button tells by its colour. */
  readonly isReady: boolean;
}

export const TOP: GrowthStep = { kind: GrowthKind.Top, levels: 0, cost: [], isReady: false };

export function sectionStep(cost: Costs, isAllowed = true): GrowthStep {
  return { kind: GrowthKind.Section, levels: 0, cost, isReady: isAllowed && canPay(cost, held) };
}

export function stepOfHero(hero: Hero_GameDef_S2C): GrowthStep {
  if (HeroUtils.isUpSectionLevel(hero)) {
    const cost = HeroUtils.getHeroUpSectionCost(hero.sectionLevel);
    return sectionStep(cost, HeroUtils.checkCanUpSectionWithMaster(hero));
  }
  if (hero.level >= HeroUtils.getHeroMaxLevel(hero)) return TOP;
  const cap = HeroUtils.getHeroMaxLevelWithMaster(hero);
  const { upLevel, cost } = HeroUtils.getCanUpLevelAndCostInfo(hero.level, cap);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: hero.level < cap && canPay(cost, held) };
}
