import type { Feature } from '#proxy/proto/CommonProto';
import type { EntranceConfigInterface } from './EntranceConfigInterface';
import { type KnownMode, type Mode, modeRow, modes } from './modes';

const byFeature = (rows: readonly EntranceConfigInterface[]) =>
  new Map(rows.toSorted((a, b) => a.moduleId - b.moduleId).map((row) => [row.moduleId, row]));

/** The challenge modes of the entrance page. */
export class PveEntranceConfig {
  /** By feature, rising. */
  static ENTRANCE_CONFIG: ReadonlyMap<Feature, EntranceConfigInterface> = byFeature(
    Object.entries(modes).map(([id, mode]) => modeRow(Number(id), mode)),
  );
}

/**
 * For a feature's `index.ts`: of a mode that stands in the table already it tells what is its own, at least
 * `getOpenInfo` (`unlockInfo` and `ownPlace` help) and `clickFun`; of any other its name, picture, dot, battles and place.
 */
export function addEntrance(
  row: (Mode & { moduleId: Feature }) | (Partial<EntranceConfigInterface> & { moduleId: KnownMode }),
): void {
  const { ENTRANCE_CONFIG: rows } = PveEntranceConfig;
  const whole = { ...(rows.get(row.moduleId) ?? modeRow(row.moduleId, row as Mode)), ...row };
  PveEntranceConfig.ENTRANCE_CONFIG = byFeature([...rows.values(), whole]);
}
