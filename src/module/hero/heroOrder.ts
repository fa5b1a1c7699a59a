import { HeroLO } from '#config/table/heroes';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

type Hero = Hero_GameDef_S2C;

/** Sort value of heroes outside the team, after all places. */
const NO_PLACE = 99;

/** Sorts heroes: the team by its places, then the others by colour, stars and level, highest first. */
export function inOrder(heroes: Iterable<Hero>): Hero[] {
  const entries = Array.from(heroes, (hero) => ({
    hero,
    place: hero.pos || NO_PLACE,
    color: HeroLO.get(hero.code)?.color ?? 0,
  }));
  entries.sort(
    (a, b) =>
      a.place - b.place ||
      b.color - a.color ||
      b.hero.starLevel - a.hero.starLevel ||
      b.hero.level - a.hero.level ||
      a.hero.code - b.hero.code,
  );
  return entries.map(({ hero }) => hero);
}
