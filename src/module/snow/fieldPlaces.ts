import type { Point } from '#engine/math/geometry';

/** From one place in the snow to the next, and how much of that belongs to it. */
export const [STEP_X, STEP_Y] = [139, 105];
export const [PLACE_WIDTH, PLACE_HEIGHT] = [135, 113];

/** The upper left corner of a place, from that of the field. */
export const getPosByIndex = (index: number, columns: number): Point => ({
  x: (index % columns) * STEP_X,
  y: -Math.floor(index / columns) * STEP_Y,
});

/** The place under a point, or -1. A little above the field counts like as much below its edge. */
export function getSnowManIndexByPos({ x, y }: Readonly<Point>, rows: number, columns: number): number {
  const down = Math.abs(y);
  const [row, column] = [Math.floor(down / STEP_Y), Math.floor(x / STEP_X)];
  if (column < 0 || column >= columns || row >= rows) return -1;
  return x - column * STEP_X <= PLACE_WIDTH ? row * columns + column : -1;
}
