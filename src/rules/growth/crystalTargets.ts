import { CrystalTowerTargetLO } from '#config/table/hangUp';

/** The next reward for the score of opened crystals. After the last one they begin again. */
export function nextTarget(claimed: Iterable<number>): CrystalTowerTargetLO | undefined {
  const last = Math.max(0, ...claimed);
  return CrystalTowerTargetLO.get(last + 1) ?? CrystalTowerTargetLO.get(1);
}
