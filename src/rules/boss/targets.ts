import type { Rewards } from '#config/column/rewards';

/** What a damage to a boss brings. */
export interface Target {
  readonly bossCode: number;
  readonly damage: number;
  readonly rewards: Rewards;
}

/** Those of a boss, rising. */
export const targetsOf = (rows: Iterable<Target>, bossCode: number): Target[] =>
  [...rows].filter((row) => row.bossCode === bossCode).sort((a, b) => a.damage - b.damage);

/** How many of them a damage has reached. */
export const targetsReached = (targets: readonly Target[], damage: number): number =>
  targets.filter((target) => target.damage <= damage).length;
