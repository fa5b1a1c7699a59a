import type { Point } from '#engine/math/geometry';

/** Distance from one place of the snow field to the next. */
export const [STEP_X, STEP_Y] = [139, 105];
/** Size of the area in which a place takes touches. */
export const [PLACE_WIDTH, PLACE_HEIGHT] = [135, 113];

/** Upper left corner of a place, relative to the field's. */
export const getPosByIndex = (index: number, columns: number): Point => ({
  x: (index % columns) * STEP_X,
  y: -Math.floor(index / columns) * STEP_Y,
});

/** Index of the place under a point, or -1. Points just above the field belong to its first row. */
export function getSnowManIndexByPos({ x, y }: Readonly<Point>, rows: number, columns: number): number {
  const down = Math.abs(y);
  const [row, column] = [Math.floor(down / STEP_Y), Math.floor(x / STEP_X)];
  if (column < 0 || column >= columns || row >= rows) return -1;
  return x - column * STEP_X <= PLACE_WIDTH ? row * columns + column : -1;
}
