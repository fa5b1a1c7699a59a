import type { Triple } from '#config/column/columns';
import { GOLD, shareOfReward } from '../growth/earnings';

/** Shares of a stage's gold that a victory and a defeat bring. */
const [VICTORY_SHARE, DEFEAT_SHARE] = [0.1, 0.05];

/** Gold for a fight that is as hard as this stage of the adventure. */
export const fightReward = (isWon: boolean, stage: number): Triple[] =>
  shareOfReward(stage, isWon ? VICTORY_SHARE : DEFEAT_SHARE, [GOLD]);
