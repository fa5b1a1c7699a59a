import type { Feature } from '#proxy/proto/CommonProto';
import type { EntranceConfigInterface } from './EntranceConfigInterface';
import { type KnownMode, type Mode, modeRow, modes } from './modes';

const byFeature = (rows: readonly EntranceConfigInterface[]) =>
  new Map(rows.toSorted((a, b) => a.moduleId - b.moduleId).map((row) => [row.moduleId, row]));

/** The challenge modes of the entrance page. */
export class PveEntranceConfig {
  /** Entrances by feature, in ascending order. */
  static ENTRANCE_CONFIG: ReadonlyMap<Feature, EntranceConfigInterface> = byFeature(
    Object.entries(modes).map(([id, mode]) => modeRow(Number(id), mode)),
  );
}

/**
 * Adds an entrance; a feature calls it in its `index.ts`. A mode that `modes` contains only adds the missing values, at
 * least `getOpenInfo` (`unlockInfo` and `ownPlace` help) and `clickFun`. Others also need name, picture, dot, battle
 * types and position.
 */
export function addEntrance(
  row: (Mode & { moduleId: Feature }) | (Partial<EntranceConfigInterface> & { moduleId: KnownMode }),
): void {
  const { ENTRANCE_CONFIG: rows } = PveEntranceConfig;
  const newRow = { ...(rows.get(row.moduleId) ?? modeRow(row.moduleId, row as Mode)), ...row };
  PveEntranceConfig.ENTRANCE_CONFIG = byFeature([...rows.values(), newRow]);
}
