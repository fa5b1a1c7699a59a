import type { Feature } from '#proxy/proto/CommonProto';
import type { EntranceConfigInterface } from './EntranceConfigInterface';
import { type Mode, modeRow, modes } from './modes';

const byFeature = (rows: readonly EntranceConfigInterface[]) =>
  new Map(rows.toSorted((a, b) => a.moduleId - b.moduleId).map((row) => [row.moduleId, row]));

/** The challenge modes of the entrance page. */
export class PveEntranceConfig {
  /** Entrances by feature, in ascending order. */
  static ENTRANCE_CONFIG: ReadonlyMap<Feature, EntranceConfigInterface> = byFeature(modes.map(modeRow));
}

/** Adds an entrance, or replaces that of the same feature. A feature that `modes` lacks calls it in its `index.ts`. */
export function addEntrance(mode: Mode): void {
  const rows = [...PveEntranceConfig.ENTRANCE_CONFIG.values(), modeRow(mode)];
  PveEntranceConfig.ENTRANCE_CONFIG = byFeature(rows);
}
