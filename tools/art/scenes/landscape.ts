/*
 * Draws the outdoor scenes that differ only in their colours and plants. `landscape` stacks a
 * picture from back to front: gradients, sky, two lines of hills, trees or rocks, then the road
 * and the meadow. A mood supplies the colours, while the places are fixed here. `heaven` and
 * `ground` fill shapes with gradients by id, so the text from `paints` must be part of the same
 * picture.
 */
import { box, disc, fade, glow, oval } from '../svg';
import { cloud, fir, flower, mesa, type Point, ridge, scatter, tree, tuft } from './land';

/**
 * The part of a mood that `heaven` needs, apart from the land below.
 */
export interface Sky {
  sky: readonly [top: string, middle: string, bottom: string];
  /**
   * Used for both the disc in the sky and the glow around it, so it must be a plain colour.
   */
  light: string;
  cloud: string;
  /**
   * Also makes the clouds fainter, with an opacity of 0.35 instead of 0.75.
   */
  stars?: boolean;
}

export interface Ground {
  /**
   * The edge colour also paints the pebbles.
   */
  road: readonly [light: string, edge: string];
  meadow: readonly [light: string, deep: string];
  tufts: string;
  /**
   * Picked by `i % 3`, so the list needs three colours, even if they are equal as in `snow`.
   */
  flowers: readonly string[];
  /** Drawn in place of the flowers. */
  bloom?: (x: number, y: number, i: number) => string;
}

/** The colours of a region and of an hour of the day. */
export interface Mood extends Sky, Ground {
  far: string;
  near: string;
  leaves: readonly [light: string, deep: string];
  /**
   * Has no effect when `rocks` is set, as rocks replace trees of either kind.
   */
  firs?: boolean;
  /** Table mountains in place of trees. */
  rocks?: readonly [light: string, deep: string];
}

/**
 * `satisfies` checks each mood against the type but keeps the exact keys, so `moods.meadow` is
 * known to exist and a misspelt name fails to compile.
 */
export const moods = {
  meadow: {
    sky: ['#62c1f2', '#9bdaf8', '#d3f0fb'],
    light: '#fff3b0',
    cloud: '#ffffff',
    far: '#a5dd8d',
    near: '#88d06e',
    road: ['#f6e4b8', '#ead09a'],
    meadow: ['#7ec862', '#6dbb53'],
    leaves: ['#7cc860', '#5fae49'],
    tufts: '#5fae49',
    flowers: ['#ffffff', '#ffd1e3', '#fff1a8'],
  },
  autumn: {
    sky: ['#f7a96b', '#fcc98e', '#ffe9c4'],
    light: '#fff6cf',
    cloud: '#fff4e0',
    far: '#eec27a',
    near: '#dfa255',
    road: ['#f8e2b4', '#e6c286'],
    meadow: ['#cf9a48', '#bb8336'],
    leaves: ['#f08a3c', '#d0652c'],
    tufts: '#a9742c',
    flowers: ['#fff0c9', '#ffb37a', '#ffffff'],
  },
  snow: {
    sky: ['#7fb4e6', '#b2d6f3', '#eaf6fd'],
    light: '#ffffff',
    cloud: '#ffffff',
    far: '#d5e8f5',
    near: '#bfdaee',
    road: ['#f4f8fb', '#d3e2ee'],
    meadow: ['#e4f0f8', '#c9deec'],
    leaves: ['#5fa394', '#458577'],
    tufts: '#b4cfe2',
    flowers: ['#ffffff', '#ffffff', '#ffffff'],
    firs: true,
  },
  night: {
    sky: ['#272a5e', '#4a4b92', '#8d7fc0'],
    light: '#fff3cd',
    cloud: '#8f8acb',
    far: '#5b5f9e',
    near: '#474f87',
    road: ['#b9a9c6', '#9786aa'],
    meadow: ['#3f6a72', '#325760'],
    leaves: ['#3f7a74', '#2f5f60'],
    tufts: '#2f5860',
    flowers: ['#c6b8ff', '#9fe6e0', '#ffe9a8'],
    firs: true,
    stars: true,
  },
  canyon: {
    sky: ['#8fcdf0', '#bfe4f2', '#fbe8cf'],
    light: '#fff3c4',
    cloud: '#ffffff',
    far: '#eab98c',
    near: '#dd9a68',
    road: ['#f6dcb0', '#e3bb84'],
    meadow: ['#dc8a58', '#c67044'],
    leaves: ['#7ba15c', '#5f8446'],
    tufts: '#a8894a',
    flowers: ['#fff0c9', '#ffc39a', '#ffffff'],
    rocks: ['#eba57a', '#c9794f'],
  },
} as const satisfies Record<string, Mood>;

/**
 * Width and height in design units. The places in this file are fixed numbers for this size, so a
 * new size means moving them, too.
 */
export const landSize = [1280, 1600] as const;

/**
 * Hill lines have to stay above 760, where the box of the sky ends, or a gap would open between
 * them.
 */
const far: Point[] = [[60, 618], [390, 560], [640, 640], [880, 500], [1120, 610]]; // biome-ignore format: a line of hills
const near: Point[] = [[120, 690], [500, 648], [850, 712], [1100, 655]]; // biome-ignore format: a line of hills
const roadTop: Point[] = [[180, 752], [520, 744], [900, 778], [1130, 770]]; // biome-ignore format: a road
const roadLow: Point[] = [[150, 1052], [540, 1026], [930, 1062], [1150, 1066]]; // biome-ignore format: a road

/** Gradients that `heaven` and `ground` use. */
export const paints = (mood: Sky & Ground): string =>
  fade('sky', mood.sky[0], mood.sky[2], mood.sky[1]) +
  fade('meadow', mood.meadow[0], mood.meadow[1]) +
  glow('light', mood.light, 0.55);

export function heaven(mood: Sky): string {
  const [width] = landSize;
  // The cloud at 1130 lies within 160 of the right edge, so `scatter` draws it at -150 as well.
  const clouds: Point[] = [[170, 330], [520, 210], [760, 400], [1130, 280]]; // biome-ignore format: places
  const stars = Array.from({ length: 46 }, (_, i) =>
    disc(
      (i * 337 + 53) % width,
      (i * 191 + 37) % 520,
      1.2 + (i % 3) * 0.8,
      `fill="#fff" fill-opacity="${0.35 + (i % 4) * 0.15}"`,
    ),
  );
  return [
    box(0, 0, width, 760, 0, 'url(#sky)'),
    mood.stars ? stars.join('') : '',
    disc(880, 460, 170, 'url(#light)'),
    disc(880, 460, 64, `fill="${mood.light}" fill-opacity="0.95"`),
    scatter(clouds, width, (x, y, i) =>
      cloud(x, y, [0.9, 0.7, 0.6, 1][i], mood.cloud, mood.stars ? 0.35 : 0.75),
    ),
  ].join('');
}

/** The road on which battles are fought, and the meadow in front of it. */
export function ground(mood: Ground): string {
  // Each ridge fills down to the lower edge of the picture, so the next one only has to cover what
  // lies below its own line.
  const [width, height] = landSize;
  const tufts: Point[] = [[120, 1130], [330, 1210], [560, 1120], [700, 1300], [890, 1180], [1080, 1250], [1190, 1130], [420, 1420], [980, 1460], [200, 1500]]; // biome-ignore format: places
  const blooms: Point[] = [[220, 1160], [360, 1330], [470, 1150], [640, 1210], [790, 1130], [850, 1370], [960, 1290], [1150, 1190], [90, 1290], [1210, 1400], [560, 1480], [300, 1100]]; // biome-ignore format: places
  const pebbles: Point[] = [[210, 960], [430, 800], [610, 990], [900, 1010], [1060, 830], [1190, 950]]; // biome-ignore format: places
  const bloom = mood.bloom ?? ((x, y, i) => flower(x, y, mood.flowers[i % 3]));
  // The road's edge is painted first and its light surface 8 lower, which leaves a thin rim. At
  // the near side the rim starts 9 above the meadow, which then covers the rest. Pebbles come in
  // between, so they lie on the road.
  return [
    ridge(roadTop, width, height, mood.road[1]),
    ridge(
      roadTop.map(([x, y]) => [x, y + 8]),
      width,
      height,
      mood.road[0],
    ),
    scatter(pebbles, width, (x, y, i) => oval(x, y, 9 + (i % 3) * 4, 4 + (i % 2) * 2, mood.road[1])),
    ridge(
      roadLow.map(([x, y]) => [x, y - 9]),
      width,
      height,
      mood.road[1],
    ),
    ridge(roadLow, width, height, 'url(#meadow)'),
    scatter(tufts, width, (x, y) => tuft(x, y, mood.tufts)),
    scatter(blooms, width, bloom),
  ].join('');
}

/** A landscape of the adventure: sky above, a sand road for battles in the middle, a quiet meadow below. */
export function landscape(mood: Mood): string {
  const [width, height] = landSize;
  // Both functions take the same first four arguments. The fifth is left out, so each uses its own
  // default trunk colour.
  const grow = mood.firs ? fir : tree;
  // The list of sizes below goes by position, so a new tree needs a new size as well.
  const trees: Point[] = [[250, 690], [318, 684], [700, 694], [1010, 690], [1085, 672], [1180, 682]]; // biome-ignore format: places
  const rocks: Point[] = [[90, 770], [390, 770], [640, 780], [1010, 790]]; // biome-ignore format: places
  return [
    paints(mood),
    heaven(mood),
    ridge(far, width, height, mood.far),
    ridge(near, width, height, mood.near),
    mood.rocks
      ? scatter(rocks, width, (x, y, i) => mesa(x, y, [1, 0.7, 1.25, 0.6][i], mood.rocks ?? mood.leaves))
      : scatter(trees, width, (x, y, i) => grow(x, y, [0.75, 0.95, 0.7, 0.8, 1.05, 0.7][i], mood.leaves)),
    ground(mood),
  ].join('');
}
