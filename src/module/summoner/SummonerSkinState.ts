import { type Costs, isForSale } from '#rules/growth/costs';

/** State of a skin or a title. Lists are sorted by these values. */
export enum SummonerSkinState {
  /** Not activated yet, but the player can pay for it. */
  canActive = 0,
  weared = 1,
  actived = 2,
  unActive = 3,
}

/** Whether a red dot points to a skin or a title that isn't activated yet. */
export const hasDot = (state: SummonerSkinState, costs: Costs): boolean =>
  state === SummonerSkinState.canActive && !isForSale(costs);
