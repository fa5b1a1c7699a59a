import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type Costs, canPay } from '#rules/growth/costs';
import { HeroUtils, held } from './HeroUtils';

export enum GrowthKind {
  Level = 0,
  Section = 1,
  /** The top level is reached. */
  Top = 2,
}

/** The next upgrade of a hero, the summoner or a piece of equipment, bought with one tap. */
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

/** Whether the button offers levels that the player can pay. After an answer, it may offer a section, or be grey. */
export const offersLevels = ({ kind, isReady }: GrowthStep): boolean => kind === GrowthKind.Level && isReady;

export function stepOfHero(hero: Hero_GameDef_S2C): GrowthStep {
  if (HeroUtils.isUpSectionLevel(hero)) {
    const cost = HeroUtils.getHeroUpSectionCost(hero.sectionLevel);
    return sectionStep(cost, HeroUtils.checkCanUpSectionWithMaster(hero));
  }
  if (hero.level >= HeroUtils.getHeroMaxLevel(hero)) return TOP_LEVEL_STEP;
  const cap = HeroUtils.getHeroMaxLevelWithMaster(hero);
  const { upLevel, cost } = HeroUtils.getCanUpLevelAndCostInfo(hero.level, cap);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: hero.level < cap && canPay(cost, held) };
}
