import type { MazeLayer, MazeRecord } from '#rules/activities/maze';

/** Number of rows on the map. The chest at a chapter's end shows when no more than these are left. */
export const END_ROWS = 4;
/** Last row that is covered by clouds. */
const LAST_CLOUD_ROW = 7;

/** Part of the maze that the map shows. */
export interface MazeSight {
  /** Layers from the lowest row up, without those that clouds hide. */
  readonly rows: readonly (MazeLayer | undefined)[];
  /** Row of the player. */
  readonly here: number;
  /** Whether the player can step on the row above. */
  readonly leads: boolean;
  /** Rows that clouds hide. */
  readonly clouds: readonly number[];
}

export const seesEnd = (layer: number, last: number): boolean => layer >= last - END_ROWS;

/** Numbers from `first` up to `end`, without `end`. */
const range = (first: number, end: number) =>
  Array.from({ length: Math.max(0, end - first) }, (_, i) => first + i);

/**
 * The player stands in the lowest row, and the map moves along. Before the chest at the chapter's end the map rests,
 * and the player climbs. `last`: layer of the chest.
 */
export function sightOf(data: MazeRecord, last: number): MazeSight {
  const { layer, curLayer, nextLayer } = data;
  const behind = [data.preLayer1, data.preLayer2, data.preLayer3, data.preLayer4];
  if (!seesEnd(layer, last)) {
    return { rows: [curLayer, nextLayer], here: 0, leads: true, clouds: range(2, LAST_CLOUD_ROW + 1) };
  }
  if (layer >= last) return { rows: behind, here: END_ROWS - 1, leads: false, clouds: [] };
  const here = layer - (last - END_ROWS);
  const rows = [...behind.slice(0, here).reverse(), curLayer, nextLayer].slice(0, END_ROWS);
  return { rows, here, leads: here < END_ROWS - 1, clouds: range(here + 2, END_ROWS) };
}
