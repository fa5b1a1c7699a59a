import type { Triple } from '#config/column/columns';
import type { FriendCansLO } from '#config/table/friends';
import { readJson } from '#runtime/readJson';
import { tryReadJson } from '#runtime/tryReadJson';
import { pickWeighted } from '../draw/pick';
import { GOLD, shareOfReward } from '../growth/earnings';

/** Shares of a stage's reward for each heart from a friend, and for each level of a can. */
const [HEART_SHARE, CAN_SHARE] = [0.01, 0.1];

export const heartTreats = (stage: number, hearts: number): Triple[] =>
  hearts ? shareOfReward(stage, HEART_SHARE * hearts, [GOLD]) : [];

/**
 * Rewards in a can: a share of those of its things that the stage gives, and one thing from its pool. `luck`, from 0 to
 * below 1, draws that thing by weight.
 */
export function canTreats(row: FriendCansLO | undefined, stage: number, luck: number): Triple[] {
  const pool = (tryReadJson(row?.poolRewards) ?? []) as readonly (readonly [weight: number, thing: Triple])[];
  const drawn = pickWeighted(pool, ([weight]) => weight, luck);
  const treats = shareOfReward(stage, CAN_SHARE * (row?.level ?? 0), readJson(row?.showRewards));
  return drawn ? [...treats, drawn[1]] : treats;
}
