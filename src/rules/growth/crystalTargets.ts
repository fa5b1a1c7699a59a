import { CrystalTowerTargetLO } from '#config/table/hangUp';

/** What the score of opened crystals buys next. After the last target it begins again. */
export function nextTarget(claimed: Iterable<number>): CrystalTowerTargetLO | undefined {
  const last = Math.max(0, ...claimed);
  return CrystalTowerTargetLO.get(last + 1) ?? CrystalTowerTargetLO.get(1);
}
