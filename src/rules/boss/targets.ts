import type { Rewards } from '#config/column/rewards';

/** The rewards for an amount of damage to a boss. */
export interface Target {
  readonly bossCode: number;
  readonly damage: number;
  readonly rewards: Rewards;
}

/** The targets of a boss, by rising damage. */
export const targetsOf = (rows: Iterable<Target>, bossCode: number): Target[] =>
  [...rows].filter((row) => row.bossCode === bossCode).sort((a, b) => a.damage - b.damage);

/** Number of targets that the damage has reached. */
export const targetsReached = (targets: readonly Target[], damage: number): number =>
  targets.filter((target) => target.damage <= damage).length;
