import type { Point } from '#engine/math/geometry';

/** Bends of one turn of the path. The last one is the first of the next turn. */
const BENDS: readonly Readonly<Point>[] = [
  { x: 83.5, y: -15 },
  { x: 203, y: -147 },
  { x: -59, y: -118 },
  { x: -173.5, y: -303 },
  { x: 54.5, y: -325 },
  { x: 220, y: -423 },
  { x: 129, y: -582 },
  { x: -85, y: -504.5 },
  { x: -214, y: -664.5 },
  { x: 83.5, y: -738 },
];
/** Distance from a bend of the path down to its station. */
const STATION_OFFSET = 25;

export const STATIONS_PER_TURN = BENDS.length - 1;
export const TURN_HEIGHT = BENDS[0].y - BENDS[STATIONS_PER_TURN].y;

/** Position of a station: x from the middle, y from the top of the path, upwards. */
export function placeOnPath(index: number): Point {
  const { x, y } = BENDS[index % STATIONS_PER_TURN];
  return { x, y: y - STATION_OFFSET - Math.floor(index / STATIONS_PER_TURN) * TURN_HEIGHT };
}

/** Distance from the top of the path down to the middle of its lowest station. */
export function pathDepth(count: number): number {
  let depth = 0;
  // The lowest station is among those of the last turn.
  for (let i = Math.max(0, count - STATIONS_PER_TURN); i < count; i++)
    depth = Math.max(depth, -placeOnPath(i).y);
  return depth;
}
