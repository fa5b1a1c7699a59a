/**
 * The race track is a rectangle. Twelve cells lie around it, numbered clockwise from the upper left: four above, two at
 * the right, four below and two at the left.
 */
type Spot = readonly [x: number, y: number];

const [LEFT, RIGHT, TOP, BOTTOM] = [-150, 150, 244, -75];
const [WIDTH, HEIGHT] = [RIGHT - LEFT, TOP - BOTTOM];
/** Length of a lap. */
export const LAP = 2 * (WIDTH + HEIGHT);

const row = (y: number): Spot[] => [-266, -89, 88, 265].map((x) => [x, y]);
const thirds = (from: number, height: number) => [from - height / 3, from - (2 * height) / 3];
const CELLS_HEIGHT = 545;
const [upper, lower] = thirds(355, CELLS_HEIGHT);

export const LuckyTableItemPos: readonly Spot[] = [
  ...row(355),
  [265, upper],
  [265, lower],
  ...row(-190).reverse(),
  [-266, lower],
  [-266, upper],
];

/** Arrow before each cell: x, y, and the angle counter-clockwise. */
export const luckyTable_arrow: readonly (readonly [...Spot, angle: number])[] = [
  [-270, 263, 90],
  [-178, 362, 0],
  [0, 362, 0],
  [178, 362, 0],
  [270, 263, -90],
  [270, 84, -90],
  [270, -95, -90],
  [178, -200, 180],
  [0, -200, 180],
  [-178, -200, 180],
  [-270, -95, 90],
  [-270, 84, 90],
];

const sideStops = thirds(HEIGHT, HEIGHT).map((height) => HEIGHT - height);
/** Where the car stops beside each cell, measured along the lap from the upper left corner. */
const stops: readonly number[] = [
  ...[0, 100, 200, WIDTH],
  ...sideStops.map((way) => WIDTH + way),
  ...[0, 100, 200, WIDTH].map((way) => WIDTH + HEIGHT + way),
  ...sideStops.map((way) => 2 * WIDTH + HEIGHT + way),
];

/** Position on the lap at which the car stops for a cell, numbered from 1. */
export const stopOf = (cell: number): number => stops[cell - 1] ?? 0;

/** Length of the way forward from one cell to another; 0 for the same cell. */
export const wayBetween = (from: number, to: number): number => (stopOf(to) - stopOf(from) + LAP) % LAP;

/** Position and angle of the car after a `way` from the upper left corner. It faces up at angle 0. */
export function carAt(way: number): { x: number; y: number; angle: number } {
  let rest = ((way % LAP) + LAP) % LAP;
  if (rest < WIDTH) return { x: LEFT + rest, y: TOP, angle: -90 };
  rest -= WIDTH;
  if (rest < HEIGHT) return { x: RIGHT, y: TOP - rest, angle: 180 };
  rest -= HEIGHT;
  if (rest < WIDTH) return { x: RIGHT - rest, y: BOTTOM, angle: 90 };
  return { x: LEFT, y: BOTTOM + rest - WIDTH, angle: 0 };
}
