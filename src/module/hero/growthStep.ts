import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type Costs, canPay } from '#rules/growth/costs';
import { HeroUtils, held } from './HeroUtils';

export enum GrowthKind {
  Level = 0,
  Section = 1,
  /** The top level is reached. */
  Top = 2,
}

/** The next upgrade of a hero, the summoner or a piece of equipment, bought with one tap, or with several quick ones. */
export interface GrowthStep {
  readonly kind: GrowthKind;
  /** Number of levels gained at once; 0 for a section. */
  readonly levels: number;
  readonly cost: Costs;
  /** Whether the upgrade is allowed and affordable now. Buttons show it by their colour. */
  readonly isReady: boolean;
}

export const TOP_LEVEL_STEP: GrowthStep = { kind: GrowthKind.Top, levels: 0, cost: [], isReady: false };

export function sectionStep(cost: Costs, isAllowed = true): GrowthStep {
  return { kind: GrowthKind.Section, levels: 0, cost, isReady: isAllowed && canPay(cost, held) };
}

/**
 * Handles the taps on an upgrade button that waited for the answer to the last one. `stepOf` returns what they bring
 * together.
 */
export const laterTaps =
  (stepOf: (taps: number) => GrowthStep | undefined, buy: (step: GrowthStep) => void) =>
  (taps: number): void => {
    const step = stepOf(taps);
    // Otherwise the button offers something else by now, or has turned grey.
    if (step?.kind === GrowthKind.Level && step.isReady) buy(step);
  };

export function stepOfHero(hero: Hero_GameDef_S2C, taps = 1): GrowthStep {
  if (HeroUtils.isUpSectionLevel(hero)) {
    const cost = HeroUtils.getHeroUpSectionCost(hero.sectionLevel);
    return sectionStep(cost, HeroUtils.checkCanUpSectionWithMaster(hero));
  }
  if (hero.level >= HeroUtils.getHeroMaxLevel(hero)) return TOP_LEVEL_STEP;
  const cap = HeroUtils.getHeroMaxLevelWithMaster(hero);
  const { upLevel, cost } = HeroUtils.getCanUpLevelAndCostInfo(hero.level, cap, taps);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: hero.level < cap && canPay(cost, held) };
}
