/** Places are those of the page's board: twelve cells clockwise from the upper left, four above and below, two beside. */
type Spot = readonly [x: number, y: number];

const [LEFT, RIGHT, TOP, BOTTOM] = [-150, 150, 244, -75];
const [WIDTH, HEIGHT] = [RIGHT - LEFT, TOP - BOTTOM];
/** The length of a lap. */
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

/** Each lies before the cell to which it points: x, y, and its angle counter-clockwise. */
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

const beside = thirds(HEIGHT, HEIGHT).map((height) => HEIGHT - height);
/** Where the car stops beside each cell, measured along the lap from the upper left corner. */
const stops: readonly number[] = [
  ...[0, 100, 200, WIDTH],
  ...beside.map((way) => WIDTH + way),
  ...[0, 100, 200, WIDTH].map((way) => WIDTH + HEIGHT + way),
  ...beside.map((way) => 2 * WIDTH + HEIGHT + way),
];

/** A cell's stop, from 1. */
export const stopOf = (cell: number): number => stops[cell - 1] ?? 0;

/** How far it is from one cell on to another; 0 when they are the same. */
export const wayBetween = (from: number, to: number): number => (stopOf(to) - stopOf(from) + LAP) % LAP;

/** The car after so long a way from the upper left corner. It looks up at angle 0. */
export function carAt(way: number): { x: number; y: number; angle: number } {
  let rest = ((way % LAP) + LAP) % LAP;
  if (rest < WIDTH) return { x: LEFT + rest, y: TOP, angle: -90 };
  rest -= WIDTH;
  if (rest < HEIGHT) return { x: RIGHT, y: TOP - rest, angle: 180 };
  rest -= HEIGHT;
  if (rest < WIDTH) return { x: RIGHT - rest, y: BOTTOM, angle: 90 };
  return { x: LEFT, y: BOTTOM + rest - WIDTH, angle: 0 };
}
