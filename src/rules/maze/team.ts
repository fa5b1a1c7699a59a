import { AbyssMazeLimitLO } from '#config/table/dungeons';
import type { PublicBuyCostLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { publicBuyCost } from '../growth/shops';
import { TEAM_SIZE } from '../growth/teams';

/** Maximum number of heroes in the maze. */
export const maxMazeHeroes = (): number => Math.min(TEAM_SIZE, AbyssMazeLimitLO.get(1)?.heroes ?? TEAM_SIZE);

interface Candidate {
  readonly uuid: string;
  readonly level: number;
  /** The hero's place in the main team; 0: none. */
  readonly pos: number;
}

/**
 * The heroes whose level and gear the chosen ones use in the maze. Members of the main team use their own. Each other
 * hero borrows from a member who stays out, the strongest first, unless its own level is higher.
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

/** Costs of a hero's next revival after `times` earlier ones. They rise up to the last price in the list. */
export function revivalCosts(times: number): PublicBuyCostLO['costs'] | undefined {
  return publicBuyCost(Feature.AbyssMaze, times)?.costs;
}
