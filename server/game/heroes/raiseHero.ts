import { HeroLO } from '#config/table/heroes';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { canRiseSection, heroLevelCap, heroLevelsCosts, heroSectionCosts } from '#rules/growth/heroLevels';
import { dueAwakening, nextStar } from '#rules/growth/heroStars';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { take } from '../entities';
import type { Player } from '../Player';
import { countDeed, deeds, setDeed } from '../tasks/deeds';
import { heroInfo, type OwnHero } from './hero';
import { remember } from './history';
import { heroOf, summonerOf } from './state';

/** The reply to all requests that raise a hero. */
const raised = (player: Player, hero: OwnHero, clientCost: ReturnType<typeof take>) => ({
  hero: heroInfo(player, hero),
  clientCost,
});

/** The values that decide on a hero's next awakening. */
const awakenerOf = ({ code, awakening = 0 }: OwnHero) => ({
  code,
  awakening,
  stars: HeroLO.get(code)?.initStar ?? 0,
});

export function raiseLevel(player: Player, uuid: string, num: number) {
  const hero = heroOf(player, uuid);
  demand(num >= 1 && hero.level + num <= heroLevelCap(hero.section, summonerOf(player).level));
  const cost = take(player, heroLevelsCosts(hero.level, num));
  hero.level += num;
  countDeed(player, TaskDeed.HeroUpGradeTimes, num);
  setDeed(player, TaskDeed.HeroMaxUpGrade, Math.max(hero.level, deeds(player, TaskDeed.HeroMaxUpGrade)));
  return raised(player, hero, cost);
}

export function raiseSection(player: Player, uuid: string) {
  const hero = heroOf(player, uuid);
  demand(canRiseSection(hero, summonerOf(player).section));
  const cost = take(player, heroSectionCosts(hero.section));
  hero.section++;
  countDeed(player, TaskDeed.HeroUpSectionTimes);
  return raised(player, hero, cost);
}

/** Raises a hero by one star. Refused while an awakening is due. */
export function addStar(player: Player, uuid: string) {
  const hero = heroOf(player, uuid);
  const step = nextStar(hero.code);
  demand(step && !dueAwakening(awakenerOf(hero)) && player.role.level >= step.playerLevel);
  const cost = take(player, step.costs);
  hero.code = step.code;
  remember(player, step.code);
  countDeed(player, TaskDeed.HeroUpStarTimes);
  return raised(player, hero, cost);
}

export function awaken(player: Player, uuid: string) {
  const hero = heroOf(player, uuid);
  const due = dueAwakening(awakenerOf(hero));
  demand(due);
  const cost = take(player, readJson(due.cost));
  hero.awakening = due.awakeLevel;
  return raised(player, hero, cost);
}
