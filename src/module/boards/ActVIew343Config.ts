type Spot = readonly [x: number, y: number];

/** Layout of a dice board on its background picture. */
export interface BoardLayout {
  /** Position of the grid's origin on the picture. */
  readonly startPoint: Spot;
  /** Rewards float above their places in bubbles. */
  readonly isFloat: boolean;
  readonly buildScale: number;
  readonly isShowNum: boolean;
  /** Places along the path, in grid units: where the figure stands, and where the reward is. The start has none. */
  readonly posArr: readonly (readonly [stand: Spot, reward?: Spot])[];
}

const lawn: BoardLayout['posArr'] = [
  [[0, 0]],
  [[-1, 1], [-2, 0]],
  [[-2, 2], [-3, 1]],
  [[-3, 3], [-4, 4]],
  [[-2, 4], [-3, 5]],
  [[-1, 5], [-2, 6]],
  [[0, 6], [1, 7]],
  [[-1, 7], [0, 8]],
  [[-2, 8], [-3, 7]],
  [[-3, 9], [-4, 10]],
  [[-2, 10], [-3, 11]],
  [[-1, 11], [-2, 12]],
  [[0, 12], [1, 13]],
  [[1, 11], [2, 12]],
  [[2, 10], [3, 11]],
  [[3, 9], [4, 10]],
  [[4, 8], [5, 9]],
  [[3, 7], [2, 6]],
  [[4, 6], [5, 7]],
  [[5, 5], [6, 6]],
  [[4, 4], [5, 3]],
  [[3, 3], [4, 2]],
  [[2, 2], [3, 1]],
  [[1, 1], [2, 0]],
]; // biome-ignore format: a way

/** Places of the smaller board, whose rewards lie on the places themselves. */
const ring: readonly Spot[] = [
  [0, 0], [-1, 1], [-2, 2], [-3, 3], [-4, 4], [-5, 5], [-4, 6], [-3, 7], [-2, 8], [-1, 7],
  [0, 6], [1, 7], [2, 8], [3, 7], [4, 6], [5, 5], [4, 4], [3, 3], [2, 2], [1, 1],
]; // biome-ignore format: a way

/** Layouts by the name of the background picture. */
export const ActVIew343Config: Readonly<Record<string, BoardLayout | undefined>> = {
  ssy_bg_dice: { startPoint: [-60, -265], isFloat: true, buildScale: 1, isShowNum: true, posArr: lawn },
  qrjhd_bg_lqxy: {
    startPoint: [0, -128],
    isFloat: false,
    buildScale: 0.8,
    isShowNum: false,
    posArr: ring.map((spot, place) => (place ? [spot, spot] : [spot])),
  },
};

const [GRID_WIDTH, GRID_HEIGHT] = [65, 47];

/** Position of a grid spot on the board. */
export const pointOf = ({ startPoint: [x, y] }: BoardLayout, [gridX, gridY]: Spot) => ({
  x: x + gridX * GRID_WIDTH,
  y: y + gridY * GRID_HEIGHT,
});

/** Places that `steps` steps from `place` lead over; the last one is the destination. */
export const wayFrom = ({ posArr }: BoardLayout, place: number, steps: number): number[] =>
  Array.from({ length: steps }, (_, i) => (place + i + 1) % posArr.length);
