import { HeroLO } from '#config/table/heroes';
import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isMixed, TEAM_SIZE } from '#rules/growth/teams';

type Hero = Hero_GameDef_S2C;

const colorOf = ({ code }: Hero): number => HeroLO.get(code)?.color ?? 0;

/**
 * Finds the best hero outside the team who would make it stronger, because there is a free place or the hero has a
 * better colour than the weakest member. Only colours count, as levels and gear pass on to the hero who takes a place.
 */
export function findNewcomer(): { newcomer: Hero; weakest: Hero | undefined } | undefined {
  const { heroList, teamHeroes: team } = HeroModule.Ins;
  const isFull = team.length >= TEAM_SIZE;
  const weakest = isFull
    ? team.reduce((least, hero) => (colorOf(hero) < colorOf(least) ? hero : least))
    : undefined;
  const others = team.filter((hero) => hero !== weakest);
  const [newcomer] = heroList
    .filter((hero) => !hero.pos && (!weakest || colorOf(hero) > colorOf(weakest)))
    .filter((hero) => isMixed([hero, ...others].map(({ code }) => code)))
    .sort((a, b) => colorOf(b) - colorOf(a));
  return newcomer && { newcomer, weakest };
}
