import { constJson } from '#config/constants';
import { HeroSectionLO, HeroUpgradeCostsLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import { type Costs, type Holding, type Offer, offer, sumUp } from './costs';
import { remember } from './remember';

/** A hero's level and section. The summoner counts as level 0 and section 0 until known. */
export interface HeroStep {
  readonly level: number;
  readonly section: number;
}

const highest = remember((store: typeof HeroUpgradeCostsLO.store) => Math.max(0, ...store.getKeys()));
const costsOfSection = remember((row: HeroSectionLO): Costs => readJson(row.costs));

export const heroTopLevel = (): number => highest(HeroUpgradeCostsLO.store);

/** The level at which the next section is due; 0 in the last one. */
export const nextHeroSectionAt = (section: number): number => HeroSectionLO.get(section + 1)?.level ?? 0;

/** Highest level of a hero within its section. */
export const heroSectionCap = (section: number): number =>
  Math.min(nextHeroSectionAt(section) || Number.POSITIVE_INFINITY, heroTopLevel());

/** Highest level that a hero can reach now: never above the summoner's. */
export const heroLevelCap = (section: number, summonerLevel: number): number =>
  Math.min(heroSectionCap(section), summonerLevel);

/** Whether the next step for a hero is a section, not a level. */
export const isHeroSectionDue = ({ level, section }: HeroStep): boolean =>
  nextHeroSectionAt(section) > 0 && level === nextHeroSectionAt(section);

export const canRiseSection = (hero: HeroStep, summonerSection: number): boolean =>
  isHeroSectionDue(hero) && summonerSection > hero.section;

/** The section that a hero of this level has reached; shown for enemies, who have none of their own. */
export function heroSectionByLevel(level: number): number {
  return HeroSectionLO.store.getValues().findLast((row) => row.level < level)?.id ?? 0;
}

/** Costs of the step up from a level. */
export function heroLevelCosts(level: number): Costs {
  const [type, code] = constJson<readonly number[]>('HeroUpgradeSimpleCosts');
  const amount = HeroUpgradeCostsLO.get(level)?.costs;
  return amount && type ? [[type, code, amount]] : [];
}

/** Costs of `count` levels from this one on. */
export const heroLevelsCosts = (level: number, count: number): Costs =>
  sumUp(Array.from({ length: Math.max(0, count) }, (_, i) => heroLevelCosts(level + i)).flat());

/** Costs of the step out of a section. */
export function heroSectionCosts(section: number): Costs {
  const next = HeroSectionLO.get(section + 1);
  return next ? costsOfSection(next) : [];
}

export const heroLevelOffer = (level: number, cap: number, held: Holding): Offer =>
  offer(level, cap, heroLevelCosts, held);

/** Total cost of a hero's levels and sections, which a rebirth returns. */
export function spentOnHero({ level, section }: HeroStep): Costs {
  const sections = Array.from({ length: section }, (_, passed) => heroSectionCosts(passed));
  return sumUp([...heroLevelsCosts(1, level - 1), ...sections.flat()]);
}
