import { UnlockLO } from '#config/table/guide';
import { readJson } from '#runtime/readJson';

/** The stage after which a feature opens; 0: it is open from the start. */
export function openingStage(feature: number): number {
  const [, stage = 0] = readJson<readonly unknown[]>(UnlockLO.get(feature)?.condition) ?? [];
  return Number(stage);
}
