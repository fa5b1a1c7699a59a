/*
 * Draws fishing waters from one common layout and a table of looks. The layout fixes horizon, sun,
 * hills, ripples and shore, while a look brings colours, a drawing for the far bank and ready
 * strings for what floats or hangs in the air. Those strings are built while the module loads, so
 * the helpers and place constants they use must be declared above the table. The randomness is
 * computed from an index, which makes repeated runs give the same picture.
 */
import { icon } from '../icons';
import { box, disc, fade, glow, line, oval, path } from '../svg';
import { cloud, fir, type Point, palm, ridge, scatter, tree } from './land';
import { landSize } from './landscape';

/** Water between a far bank and the near shore, from which the angler sees it. */
interface Pond {
  /**
   * The order is by height, whereas the gradient helper is given both ends first and the middle
   * last, so pond() passes the indices 0, 2, 1. The same holds for the water.
   */
  readonly sky: readonly [top: string, middle: string, bottom: string];
  /**
   * Colours both the wide glow and the solid disc in it.
   */
  readonly sun: string;
  /**
   * Fills the distant hills and, where isles stand in place of a bank, also the reflection.
   */
  readonly far: string;
  /**
   * Fills the bank and its reflection in scenes without isles.
   */
  readonly near: string;
  readonly water: readonly [top: string, middle: string, bottom: string];
  readonly gleam: string;
  /**
   * The rim is a flat colour that shows as a strip 14 high, while light and deep are the two ends
   * of the gradient below it.
   */
  readonly shore: readonly [rim: string, light: string, deep: string];
  /** What stands on the far bank. */
  readonly bank: (x: number, y: number, size: number) => string;
  /** What lies on the water. */
  readonly afloat: string;
  /**
   * Painted right after the sky, behind clouds, sun and hills. Giving it also thins the clouds
   * from an opacity of 0.6 to 0.14, so that they don't veil it. An empty string counts as absent
   * there.
   */
  readonly air?: string;
}

/**
 * Read once at load, because the star strings in the table already need the width.
 */
const [WIDTH, HEIGHT] = landSize;
/** Height of the horizon: 240 above the screen's centre. */
const HORIZON = 560;
/** The sun stands above the place of the float. */
const SUN: Point = [780, 330];

/** A pseudo-random number between -1 and 1, the same in each run. */
const pseudoRandom = (i: number) => (Math.sin(i * 127.1 + 11.7) * 43758.5453) % 1;

/**
 * Binds the leaf colours in advance, so that a drawing with four parameters fits the three that a
 * bank is called with. Any drawing passed here must share the signature of tree.
 */
const growing =
  (draw: typeof tree, leaves: readonly [string, string]) => (x: number, y: number, size: number) =>
    draw(x, y, size, leaves);

/** A palm on a little island of its own. */
const isle = (color: string) => (x: number, y: number, size: number) =>
  oval(x, y + 2, 100 * size, 15 * size, color) + palm(x, y, size);

/** A lotus flower, with the palest petals in front. */
const lotus = (x: number, y: number, size: number) =>
  [[-62, 30, '#f29cc0'], [62, 30, '#f29cc0'], [-36, 35, '#f7b4d0'], [36, 35, '#f7b4d0'], [-15, 38, '#fbcde0'], [15, 38, '#fbcde0'], [0, 34, '#ffe6f0']] // biome-ignore format: petals
    .map(([turn, high, color]) =>
      path(
        `M${x} ${y} q${-12 * size} ${-0.55 * Number(high) * size} 0 ${-Number(high) * size} q${12 * size} ${0.45 * Number(high) * size} 0 ${Number(high) * size}`,
        `fill="${color}" transform="rotate(${turn} ${x} ${y})"`,
      ),
    )
    .join('');

/**
 * The second oval sits 1.5 * size higher, which lets the darker one show as an edge. The notch is
 * not cut out but painted over in a fixed water colour, so it has to suit the look that uses the
 * pad.
 */
const pad = (x: number, y: number, size: number, hasFlower: boolean) =>
  oval(x, y, 30 * size, 9 * size, '#64b765') +
  oval(x, y - 1.5 * size, 30 * size, 8 * size, '#7fca74') +
  path(`M${x} ${y - size} l${30 * size} ${-5 * size} v${8 * size} Z`, 'fill="#5fb3c6" fill-opacity="0.8"') +
  (hasFlower ? lotus(x - 4 * size, y - 4 * size, size) : '');

/**
 * The outline runs from 14 * size left of x to 14 * size right of it, so turning about x and y, in
 * degrees, leaves the leaf in its place. The vein stops 4 * size before the tip.
 */
const leafAfloat = (x: number, y: number, size: number, turn: number) =>
  `<g transform="rotate(${turn} ${x} ${y})">${path(`M${x - 14 * size} ${y} q${14 * size} ${-12 * size} ${28 * size} 0 q${-14 * size} ${12 * size} ${-28 * size} 0`, '#e5863a')}${path(`M${x - 14 * size} ${y} h${24 * size}`, line('#b75c22', 1.6 * size))}</g>`;

/**
 * The bluish shape comes first and ends 12 * size below y, the white top only 4 * size below it.
 * The 8 * size between them looks like the side of the ice, 10.4 at size 1.3.
 */
const floe = (x: number, y: number, size: number) =>
  path(`M${x - 60 * size} ${y} l${22 * size} ${-12 * size} h${66 * size} l${30 * size} ${10 * size} l${-16 * size} ${14 * size} h${-84 * size} Z`, '#b7d6ea') + // biome-ignore format: one shape
  path(`M${x - 60 * size} ${y - 4 * size} l${22 * size} ${-10 * size} h${66 * size} l${30 * size} ${8 * size} l${-16 * size} ${10 * size} h${-84 * size} Z`, '#ffffff'); // biome-ignore format: one shape

const stars = (count: number, top: number, bottom: number, color: string, strength: number) =>
  Array.from({ length: count }, (_, i) =>
    disc(
      Math.abs(pseudoRandom(i)) * WIDTH,
      top + Math.abs(pseudoRandom(i + 500)) * (bottom - top),
      1.4 + (i % 3),
      `fill="${color}" fill-opacity="${strength * (0.5 + (i % 4) / 6)}"`,
    ),
  ).join('');

/** Free place on the near water: beside the raft, below the button of auto fishing. */
const NEAR_PLACE: Point = [972, 1196];
/** Free place on the far water. */
const FAR_PLACE: Point = [318, 682];

/**
 * The type check covers each look yet keeps the exact names as keys. Most looks use NEAR_PLACE and
 * FAR_PLACE for their floating things, so moving one of these shifts them together.
 */
export const ponds = {
  pond: {
    sky: ['#98daf9', '#c2e9f9', '#e6f4ec'],
    sun: '#fff0b8',
    far: '#c4e8b6',
    near: '#97d384',
    water: ['#cbeee4', '#9edde0', '#58b3c8'],
    gleam: '#fff4bd',
    shore: ['#f5e3b4', '#84cd67', '#68b64e'],
    bank: growing(tree, ['#7cc860', '#5fae49']),
    afloat:
      pad(FAR_PLACE[0], FAR_PLACE[1], 0.9, true) +
      pad(FAR_PLACE[0] + 72, FAR_PLACE[1] + 34, 0.72, false) +
      pad(430, 650, 0.6, true) +
      pad(1120, 740, 0.9, true) +
      pad(NEAR_PLACE[0], NEAR_PLACE[1], 1.9, true),
  },
  maple: {
    sky: ['#fbcf94', '#fde1ba', '#fff1dc'],
    sun: '#fff3c6',
    far: '#f4d09b',
    near: '#efb87c',
    water: ['#f6e2bd', '#dfd9b8', '#93b9b0'],
    gleam: '#fffbe0',
    shore: ['#fbe7bd', '#dda257', '#c68a41'],
    bank: growing(tree, ['#f08f40', '#d9712d']),
    afloat:
      [[FAR_PLACE[0], FAR_PLACE[1], 1, 20], [430, 660, 0.7, -30], [846, 700, 0.8, 44], [NEAR_PLACE[0] - 6, NEAR_PLACE[1], 1.6, -24], [NEAR_PLACE[0] - 66, NEAR_PLACE[1] + 52, 1.2, 30], [350, 1150, 1.3, 12], [1130, 860, 1.3, 60]] // biome-ignore format: leaves
        .map(([x, y, size, turn]) => leafAfloat(x, y, size, turn))
        .join(''),
  },
  bay: {
    sky: ['#79cdf8', '#b8e7fb', '#e6f8f4'],
    sun: '#fff1bb',
    far: '#abe0cb',
    near: '#c9ead2',
    water: ['#cbf5ea', '#93ebdd', '#3fc0cc'],
    gleam: '#fffbd4',
    shore: ['#ffffff', '#f8e4b3', '#ecd092'],
    bank: isle('#86cda9'),
    afloat: '',
  },
  reef: {
    sky: ['#f9a99a', '#fdcbb2', '#ffe8d2'],
    sun: '#fff0c0',
    far: '#eeb0a4',
    near: '#f6c9b4',
    water: ['#ffdccb', '#a6dcd6', '#3aa8bd'],
    gleam: '#fff4cf',
    shore: ['#fff3e2', '#f6cfae', '#e8b48f'],
    bank: isle('#cf9186'),
    afloat:
      oval(FAR_PLACE[0] + 10, FAR_PLACE[1] + 16, 58, 10, 'fill="#fff" fill-opacity="0.35"') +
      icon('coral', FAR_PLACE[0] - 32, FAR_PLACE[1] - 44, 62) +
      icon('coral', FAR_PLACE[0] + 14, FAR_PLACE[1] - 26, 42) +
      oval(NEAR_PLACE[0], NEAR_PLACE[1] + 22, 96, 14, 'fill="#fff" fill-opacity="0.35"') +
      icon('coral', NEAR_PLACE[0] - 62, NEAR_PLACE[1] - 84, 108),
  },
  ice: {
    sky: ['#9fc8f0', '#cde4f7', '#f1f8fd'],
    sun: '#ffffff',
    far: '#e1eef8',
    near: '#cbe0f0',
    water: ['#e3f3fb', '#afd6ec', '#629fcc'],
    gleam: '#ffffff',
    shore: ['#ffffff', '#eff7fc', '#d2e5f2'],
    bank: growing(fir, ['#6db0a4', '#4d9084']),
    afloat:
      floe(FAR_PLACE[0] + 10, FAR_PLACE[1], 0.8) +
      floe(460, 640, 0.5) +
      floe(1100, 760, 1) +
      floe(NEAR_PLACE[0] + 6, NEAR_PLACE[1], 1.3),
  },
  stars: {
    sky: ['#2d3071', '#504c96', '#8a7cc1'],
    sun: '#fff0c4',
    far: '#5f5fa2',
    near: '#4a4e8c',
    water: ['#8f82c2', '#6765ad', '#363f82'],
    gleam: '#ffeebc',
    shore: ['#8f89bb', '#3f6a72', '#325760'],
    bank: growing(fir, ['#3f7a7c', '#2f6068']),
    afloat: stars(26, HORIZON + 90, 1270, '#fff3c0', 0.7),
    air: stars(70, 10, 440, '#ffffff', 0.8),
  },
  clouds: {
    sky: ['#f4b9d6', '#fad6e3', '#fff1e6'],
    sun: '#fff3c8',
    far: '#fde3ec',
    near: '#ffffff',
    water: ['#fbe6ef', '#c4d5f4', '#86a9e2'],
    gleam: '#fffbe4',
    shore: ['#dbe6f8', '#ffffff', '#eef3fc'],
    // Lifted in proportion to its size: the bank place at 520, 522 has size 0.98 and gets a cloud
    // at about 508 with scale 0.88.
    bank: (x, y, size) => cloud(x, y - 14 * size, 0.9 * size, '#ffffff', 0.95),
    afloat:
      cloud(FAR_PLACE[0], FAR_PLACE[1], 0.55, '#ffffff', 0.8) +
      cloud(1130, 760, 0.8, '#ffffff', 0.75) +
      cloud(NEAR_PLACE[0], NEAR_PLACE[1] + 6, 1.15, '#ffffff', 0.85),
  },
} as const satisfies Record<string, Pond>;

/** Light on the water below the sun: strokes of all lengths, wider apart the nearer they are. */
function gleam(color: string): string {
  let strokes = '';
  // The index only seeds the random numbers, and the offsets 90 and 40 draw on other parts of the
  // series, so length, sideways place and distance vary apart from each other. Each turn adds at
  // least 10 to y, which ends the loop.
  for (let i = 0, y = HORIZON + 12; y < 1210; i++) {
    // Nearness from about 0.02 at the first stroke, 12 below the horizon, to just under 1 at 1210.
    // Width, sway, thickness, opacity and spacing all follow from it.
    const part = (y - HORIZON) / 650;
    const half = (26 + 58 * Math.abs(pseudoRandom(i))) * (0.7 + part * 0.5);
    // The sway grows from about 36 to each side at the horizon to nearly 120 near the shore.
    const x = SUN[0] + pseudoRandom(i + 90) * (36 + 84 * part);
    const high = 4.4 + 2.6 * part;
    // Two flat arcs, there and back, close a lens of width 2 * half. The minus before
    // half.toFixed(1) turns the text into a number again, so 50.0 is written as -50, which means
    // the same in a path.
    strokes += path(
      `M${(x - half).toFixed(1)} ${y.toFixed(1)} q${half.toFixed(1)} ${-high} ${(2 * half).toFixed(1)} 0 q${-half.toFixed(1)} ${high} ${(-2 * half).toFixed(1)} 0`,
      `fill="${color}" fill-opacity="${(0.9 - 0.6 * part).toFixed(2)}"`,
    );
    // The step uses the nearness of the stroke just drawn: 10 to 18 at the horizon, up to 37 at
    // the shore.
    y += 10 + 20 * part + 7 * Math.abs(pseudoRandom(i + 40));
  }
  return strokes;
}

/**
 * Shared by all looks. They are painted over the gleam but under the floating things.
 */
const ripples: Point[] = [[210, 740], [560, 712], [350, 905], [1080, 860], [250, 1010], [1010, 1000], [480, 1232], [720, 1272], [330, 1190], [1160, 1090], [140, 1160], [900, 1215], [1210, 700], [90, 880]]; // biome-ignore format: places

export function pond(look: Pond): string {
  // The hills are closed at the horizon, since the water begins there. Of the mirrored points only
  // the heights reach the reflection's path; its x values and control points are written out in
  // the path itself.
  const hills: Point[] = [[80, 430], [420, 420], [720, 482], [1060, 412]]; // biome-ignore format: a line of hills
  const bank: Point[] = [[120, 516], [430, 500], [760, 540], [1080, 506]]; // biome-ignore format: a line of hills
  const mirrored: Point[] = [[80, 606], [430, 632], [780, 602], [1080, 626]]; // biome-ignore format: their reflection
  const shore: Point[] = [[120, 1290], [480, 1272], [800, 1314], [1120, 1288]]; // biome-ignore format: a shore
  const grown: Point[] = [[300, 540], [402, 534], [446, 526], [520, 522], [902, 540], [976, 532], [1086, 524], [1180, 536], [160, 532]]; // biome-ignore format: places
  const isIsle = look.bank(0, 0, 1).includes('#b07a4a');
  // Used when a sample drawing of the bank contains the colour '#b07a4a', so changing that colour
  // in a drawing also changes this choice. The four isles take the first four sizes of the list
  // below, and the nine places in grown use all nine. A tenth place would need a tenth size.
  const isles: Point[] = [[410, 546], [462, 552], [980, 552], [1050, 548]]; // biome-ignore format: places
  const clouds: Point[] = [[180, 200], [620, 190], [980, 130], [1180, 300]]; // biome-ignore format: places
  const [rim, light, deep] = look.shore;
  // Sky and water overlap by 10 at the horizon. The water ends at 560 + 760 = 1320, just below the
  // lowest point of the shore, which is painted last and hides that edge. The reflection is
  // clipped to the 400 below the horizon, and the bright line at the horizon comes after it to
  // cover the join.
  return [
    fade('sky', look.sky[0], look.sky[2], look.sky[1]),
    fade('water', look.water[0], look.water[2], look.water[1]),
    fade('shore', light, deep),
    glow('light', look.sun, 0.75),
    box(0, 0, WIDTH, HORIZON + 10, 0, 'url(#sky)'),
    look.air ?? '',
    scatter(clouds, WIDTH, (x, y, i) => cloud(x, y, 0.7 + (i % 3) * 0.2, '#ffffff', look.air ? 0.14 : 0.6)),
    disc(...SUN, 170, 'url(#light)'),
    disc(...SUN, 57, `fill="${look.sun}" fill-opacity="0.95"`),
    ridge(hills, WIDTH, HORIZON, look.far),
    isIsle ? '' : ridge(bank, WIDTH, HORIZON, look.near),
    scatter(isIsle ? isles : grown, WIDTH, (x, y, i) =>
      look.bank(x, y, [0.72, 0.62, 0.82, 0.98, 0.7, 0.84, 1, 0.7, 0.66][i]),
    ),
    box(0, HORIZON, WIDTH, 760, 0, 'url(#water)'),
    // Reflection of the far bank in the water.
    `<clipPath id="lake"><rect y="${HORIZON}" width="${WIDTH}" height="400"/></clipPath>`,
    `<g clip-path="url(#lake)" opacity="0.4">${path(`M0 ${HORIZON} H${WIDTH} V${mirrored[0][1]} C1200 590 1150 640 1080 ${mirrored[3][1]} C960 640 880 596 780 ${mirrored[2][1]} C660 610 560 646 430 ${mirrored[1][1]} C300 622 180 590 0 ${mirrored[0][1]} Z`, isIsle ? look.far : look.near)}</g>`,
    box(0, HORIZON - 2, WIDTH, 4, 2, 'fill="#fff" fill-opacity="0.75"'),
    gleam(look.gleam),
    ripples
      .map(([x, y], i) =>
        path(
          `M${x} ${y} q${22 + (i % 3) * 8} ${-6 + (i % 2) * 3} ${50 + (i % 4) * 14} 0`,
          line('#fff', 3, 'stroke-opacity="0.38"'),
        ),
      )
      .join(''),
    look.afloat,
    ridge(
      shore.map(([x, y]) => [x, y - 14]),
      WIDTH,
      HEIGHT,
      rim,
    ),
    ridge(shore, WIDTH, HEIGHT, 'url(#shore)'),
  ].join('');
}
