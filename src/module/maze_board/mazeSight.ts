import type { MazeLayer, MazeRecord } from '#rules/activities/maze';

/** Rows of the map from which on the box at the end can be seen. */
export const END_ROWS = 4;
/** As far as clouds hide the way. */
const FAR = 7;

/** What the map shows of the way. */
export interface MazeSight {
  /** From the lowest up. What clouds hide is missing. */
  readonly rows: readonly (MazeLayer | undefined)[];
  /** The player's own row. */
  readonly here: number;
  /** Whether he can step on the row above his. */
  readonly leads: boolean;
  readonly clouds: readonly number[];
}

export const seesEnd = (layer: number, last: number): boolean => layer >= last - END_ROWS;

const from = (first: number, end: number) =>
  Array.from({ length: Math.max(0, end - first) }, (_, i) => first + i);

/**
 * On the way the map follows the player, who stands in its lowest row. Below the box at the end it rests, and he climbs.
 * `last`: the layer of the box.
 */
export function sightOf(data: MazeRecord, last: number): MazeSight {
  const { layer, curLayer, nextLayer } = data;
  const behind = [data.preLayer1, data.preLayer2, data.preLayer3, data.preLayer4];
  if (!seesEnd(layer, last)) {
    return { rows: [curLayer, nextLayer], here: 0, leads: true, clouds: from(2, FAR + 1) };
  }
  if (layer >= last) return { rows: behind, here: END_ROWS - 1, leads: false, clouds: [] };
  const here = layer - (last - END_ROWS);
  const rows = [...behind.slice(0, here).reverse(), curLayer, nextLayer].slice(0, END_ROWS);
  return { rows, here, leads: here < END_ROWS - 1, clouds: from(here + 2, END_ROWS) };
}
