import { HeroModule } from '#module/hero/HeroModule';
import { held } from '#module/hero/HeroUtils';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { type Costs, canPay, sumUp } from '#rules/growth/costs';
import {
  canRiseSection,
  type HeroStep,
  heroLevelCap,
  heroLevelCosts,
  heroSectionCosts,
  isHeroSectionDue,
} from '#rules/growth/heroLevels';

/** Maximum result, which limits the calculation. */
const MAX_STEPS = 50;

/** Number of levels and sections that the player can afford for the team, starting with the lowest heroes. */
export function waitingSteps(): number {
  const summoner = { level: SummonerModule.Ins.level, section: SummonerModule.Ins.info?.sectionLevel ?? 0 };
  const team: HeroStep[] = HeroModule.Ins.teamHeroes.map(({ level, sectionLevel: section }) => {
    return { level, section };
  });
  let spent: Costs = [];
  for (let steps = 0; steps < MAX_STEPS; steps++) {
    team.sort((a, b) => a.level - b.level);
    const place = team.findIndex((hero) => {
      const costs = costsOfNext(hero, summoner);
      return costs.length > 0 && canPay(sumUp([...spent, ...costs]), held);
    });
    if (place < 0) return steps;
    const { level, section } = team[place];
    spent = sumUp([...spent, ...costsOfNext(team[place], summoner)]);
    team[place] = isHeroSectionDue(team[place])
      ? { level, section: section + 1 }
      : { level: level + 1, section };
  }
  return MAX_STEPS;
}

/** Costs of the hero's next level or section; empty if the summoner must level up first. */
function costsOfNext(hero: HeroStep, summoner: HeroStep): Costs {
  if (isHeroSectionDue(hero)) {
    return canRiseSection(hero, summoner.section) ? heroSectionCosts(hero.section) : [];
  }
  return hero.level < heroLevelCap(hero.section, summoner.level) ? heroLevelCosts(hero.level) : [];
}
