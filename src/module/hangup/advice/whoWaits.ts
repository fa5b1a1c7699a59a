import { HeroLO } from '#config/table/heroes';
import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isMixed, TEAM_SIZE } from '#rules/growth/teams';

type Hero = Hero_GameDef_S2C;

/** Quality first, then stars: levels and gear pass on to whoever takes a place. */
function worthOf({ code }: Hero): number {
  const { color = 0, initStar = 0 } = HeroLO.get(code) ?? {};
  return 100 * color + initStar;
}

/** Somebody outside the team who is of a better kind than its weakest member, and whose place he could take. */
export function whoWaits(): { newcomer: Hero; weakest: Hero } | undefined {
  const { heroList, teamHeroes: team } = HeroModule.Ins;
  if (team.length < TEAM_SIZE) return undefined;
  const weakest = team.reduce((least, hero) => (worthOf(hero) < worthOf(least) ? hero : least));
  const colorOf = ({ code }: Hero) => HeroLO.get(code)?.color ?? 0;
  const others = team.filter((hero) => hero !== weakest);
  const [newcomer] = heroList
    .filter((hero) => !hero.pos && colorOf(hero) > colorOf(weakest))
    .filter((hero) => isMixed([hero, ...others].map(({ code }) => code)))
    .sort((a, b) => worthOf(b) - worthOf(a));
  return newcomer && { newcomer, weakest };
}
