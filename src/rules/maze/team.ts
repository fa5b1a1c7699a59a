import { AbyssMazeLimitLO } from '#config/table/dungeons';
import type { PublicBuyCostLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { publicBuyCost } from '../growth/shops';
import { TEAM_SIZE } from '../growth/teams';

/** So many heroes may go in. */
export const mostHeroes = (): number => Math.min(TEAM_SIZE, AbyssMazeLimitLO.get(1)?.heroes ?? TEAM_SIZE);

interface Candidate {
  readonly uuid: string;
  readonly level: number;
  /** His place in the main team; 0: none. */
  readonly pos: number;
}

/**
 * Whose level and gear each of the chosen has in the maze. Members of the main team have their own; each other one takes
 * over from a member who stays out, the strongest first, unless he has grown further himself.
 */
export function lendersOf<H extends Candidate>(chosen: readonly H[], all: readonly H[]): Map<H, H> {
  const free = all.filter((hero) => hero.pos && !chosen.includes(hero)).sort((a, b) => b.level - a.level);
  return new Map(
    chosen.map((hero) => {
      const isHelped = !hero.pos && (free[0]?.level ?? 0) > hero.level;
      return [hero, isHelped ? (free.shift() ?? hero) : hero];
    }),
  );
}

/** What it costs to revive a hero who was revived so many times: each time more, up to the last price of all. */
export function revivalCosts(times: number): PublicBuyCostLO['costs'] | undefined {
  return publicBuyCost(Feature.AbyssMaze, times)?.costs;
}
