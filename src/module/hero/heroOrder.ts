import { HeroLO } from '#config/table/heroes';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

type Hero = Hero_GameDef_S2C;

/** Whoever has no place stands behind all who have one. */
const LAST = 99;

/** The team by its places, then the better ones first: by colour, stars and level. */
export function inOrder(heroes: Iterable<Hero>): Hero[] {
  const entries = Array.from(heroes, (hero) => ({
    hero,
    place: hero.pos || LAST,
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
