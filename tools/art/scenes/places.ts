/*
 * Builds whole backdrops as strings of SVG, one per exported function. A scene fixes its points
 * and small shapes first, then returns a list joined in painting order, so a later entry covers an
 * earlier one and moving a line changes what is hidden. Gradients come at the head of the list and
 * are used further down by id, as in url(#sky). Ids such as sky and a recur with other colours in
 * other scenes, so two of these scenes need separate SVG documents.
 */
import { box, disc, fade, glow, line, path } from '../svg';
import { cloud, flower, type Point, ridge, scatter, tree, tuft } from './land';

/**
 * Only the journey reads this size. The other scenes here write 1280 by 1600 into their shapes,
 * and the journey's own points are laid out for a width of 2000, so a new width needs new points
 * too.
 */
export const loginSize = [2000, 1600] as const;

/** The landscape that runs past while the game loads. Copies of it join. */
export function journey(): string {
  // The same width goes to every ridge and scatter below, which keeps the layers at one common
  // length. The points of each layer stay between 0 and that width.
  const [width, height] = loginSize;
  const far: Point[] = [[120, 880], [420, 800], [760, 890], [1100, 790], [1440, 880], [1760, 810]]; // biome-ignore format: a line of hills
  const near: Point[] = [[80, 960], [520, 910], [980, 985], [1500, 915]]; // biome-ignore format: a line of hills
  const road: Point[] = [[100, 1060], [700, 1048], [1300, 1066], [1800, 1052]]; // biome-ignore format: a road
  const trees: Point[] = [[150, 990], [260, 980], [640, 965], [1010, 1010], [1120, 1000], [1480, 960], [1590, 968], [1860, 985]]; // biome-ignore format: places
  const clouds: Point[] = [[220, 360], [640, 520], [980, 280], [1380, 470], [1760, 330]]; // biome-ignore format: places
  const tufts: Point[] = Array.from({ length: 14 }, (_, i) => [60 + i * 140, 1330 + ((i * 97) % 220)]);
  // The remainder spreads the heights without chance, so each run gives the same picture: flower 2
  // stands at x 248 and y 1310 + 302 % 250 = 1362. Tufts and flowers start at 1310 because the
  // meadow's edge, the road's points moved down by 222, lies at 1270 to 1288. Moving the road
  // further down would put plants on it.
  const blooms: Point[] = Array.from({ length: 18 }, (_, i) => [30 + i * 109, 1310 + ((i * 151) % 250)]);
  return [
    fade('sky', '#5fc0f2', '#dcf4fc', '#9bdaf8'),
    fade('meadow', '#84cd67', '#68b64e'),
    box(0, 0, width, 1000, 0, 'url(#sky)'),
    scatter(clouds, width, (x, y, i) => cloud(x, y, 1 + (i % 3) * 0.35, '#fff', 0.8)),
    ridge(far, width, height, '#aee096'),
    ridge(near, width, height, '#8fd475'),
    scatter(trees, width, (x, y, i) => tree(x, y, 1 + (i % 3) * 0.3, ['#7cc860', '#5fae49'])),
    ridge(road, width, height, '#ead09a'),
    ridge(
      road.map(([x, y]) => [x, y + 10]),
      width,
      height,
      '#f6e4b8',
    ),
    ridge(
      road.map(([x, y]) => [x + 60, y + 212]),
      width,
      height,
      '#ead09a',
    ),
    ridge(
      road.map(([x, y]) => [x + 60, y + 222]),
      width,
      height,
      'url(#meadow)',
    ),
    scatter(tufts, width, (x, y) => tuft(x, y, '#5fae49')),
    scatter(blooms, width, (x, y, i) => flower(x, y, ['#fff', '#ffd1e3', '#fff1a8'][i % 3])),
  ].join('');
}

/** Under water, for the aquarium. */
export function sea(): string {
  // Grows upward from its root in two bends, first left and then right, and ends 240 * size
  // higher. Size 1.3 gives a plant 312 high, from 1400 up to 1088. The sand is painted after the
  // weed and hides the roots.
  const weed = (x: number, y: number, size: number, color: string) =>
    path(
      `M${x} ${y} q${-26 * size} ${-60 * size} 0 ${-120 * size} q${26 * size} ${-60 * size} 0 ${-120 * size}`,
      line(color, 16 * size),
    );
  // A slanting beam, 150 wide at the surface and 190 wide at a depth of 1400, where it has moved
  // to the left. It is handed straight to map, so a second parameter would receive the index.
  const shaft = (x: number) => path(`M${x} 0 h150 l-260 1400 h-190 Z`, 'fill="#fff" fill-opacity="0.07"');
  // Bubble 5 lies at x 1405 % 1280 = 125 and y 200 + 1655 % 1050 = 805, with radius 9. Heights end
  // at 1249, above the front dunes.
  const bubbles = Array.from({ length: 26 }, (_, i) =>
    disc((i * 263 + 90) % 1280, 200 + ((i * 331) % 1050), 5 + (i % 4) * 4, 'fill="#fff" fill-opacity="0.22"'),
  );
  // One row of points makes three layers: a bluish one 110 higher behind the weed, the sand
  // itself, and a darker one 90 lower. The sideways shifts of 90 and 40 keep their crests from
  // lining up.
  const sand: Point[] = [[100, 1380], [420, 1340], [800, 1390], [1120, 1350]]; // biome-ignore format: a line of dunes
  return [
    fade('a', '#4fc3ea', '#1c5d99', '#2f8fc9'),
    box(0, 0, 1280, 1600, 0, 'url(#a)'),
    [240, 620, 1000].map(shaft).join(''),
    ridge(
      sand.map(([x, y]) => [x + 90, y - 110]),
      1280,
      1600,
      '#2a7fb4',
    ),
    [130, 190, 1060, 1130, 600]
      .map((x, i) => weed(x, 1400, 1 + (i % 3) * 0.3, i % 2 ? '#3fae8a' : '#2f9377'))
      .join(''),
    ridge(sand, 1280, 1600, '#f0d9a4'),
    ridge(
      sand.map(([x, y]) => [x + 40, y + 90]),
      1280,
      1600,
      '#e5c98c',
    ),
    bubbles.join(''),
  ].join('');
}

/** A lake to fish in, seen from its shore. */
export function lake(): string {
  // These hills are closed at 700 instead of 1600, because the water painted later covers
  // everything from 596 down.
  const far: Point[] = [[80, 520], [400, 450], [720, 530], [1020, 440]]; // biome-ignore format: a line of hills
  const shore: Point[] = [[120, 1290], [460, 1240], [820, 1300], [1120, 1250]]; // biome-ignore format: a shore
  const trees: Point[] = [[140, 600], [230, 590], [1010, 596], [1110, 600], [620, 604]]; // biome-ignore format: places
  const ripples = Array.from({ length: 22 }, (_, i) => {
    // Heights run from 680 to at most 1199, which ripple 3 reaches, so they end above the sand
    // rim, whose highest point is 1224.
    const y = 680 + ((i * 173) % 520);
    return path(
      `M${(i * 297 + 60) % 1160} ${y} h${50 + (i % 4) * 24}`,
      line('#fff', 5, 'stroke-opacity="0.3"'),
    );
  });
  // The sky reaches 640 and the water begins at 596, so they overlap and no gap can open at the
  // horizon. The water comes after hills and trees to cut them off at the bank. The shore is drawn
  // twice, 16 higher in sand colour first, which leaves a strip of beach above the grass.
  return [
    fade('sky', '#66c4f3', '#dff5fd'),
    fade('water', '#7fd4f2', '#2b8fc8'),
    fade('grass', '#84cd67', '#68b64e'),
    box(0, 0, 1280, 640, 0, 'url(#sky)'),
    scatter([[200, 240], [640, 160], [1020, 290]], 1280, (x, y, i) => cloud(x, y, 0.8 + i * 0.15, '#fff', 0.8)), // biome-ignore format: places
    ridge(far, 1280, 700, '#a9df92'),
    scatter(trees, 1280, (x, y, i) => tree(x, y, 0.8 + (i % 3) * 0.15, ['#7cc860', '#5fae49'])),
    box(0, 596, 1280, 1004, 0, 'url(#water)'),
    box(0, 596, 1280, 10, 0, 'fill="#fff" fill-opacity="0.35"'),
    ripples.join(''),
    ridge(
      shore.map(([x, y]) => [x, y - 16]),
      1280,
      1600,
      '#f3e0b2',
    ),
    ridge(shore, 1280, 1600, 'url(#grass)'),
    scatter([[100, 1380], [330, 1460], [700, 1400], [960, 1480], [1180, 1390]], 1280, (x, y) => tuft(x, y, '#5fae49')), // biome-ignore format: places
  ].join('');
}

/** A warm room with a counter, for shops and clubs. */
export function hall(): string {
  // Joints between planks, centred on multiples of 160, so half of the first and of the last falls
  // outside the picture.
  const planks = Array.from({ length: 9 }, (_, i) =>
    box(i * 160 - 2, 0, 4, 980, 0, 'fill="#c98d55" fill-opacity="0.35"'),
  );
  const floor = Array.from({ length: 6 }, (_, i) =>
    box(0, 1010 + i * 104, 1280, 4, 0, 'fill="#8a5630" fill-opacity="0.3"'),
  );
  // Sixteen flags of 80 fill the width of 1280. The sine lets each group of four hang in a bow,
  // with upper edges at about -20, -2, 6 and -2. The lowest tip reaches 72 and just overlaps the
  // windows, which start at 70.
  const flags = Array.from({ length: 16 }, (_, i) =>
    path(
      `M${i * 80} ${-20 + 26 * Math.sin(((i % 4) / 4) * Math.PI)} h80 l-40 66 Z`,
      ['#ff9a86', '#ffd964', '#7fd0fb', '#b4e873'][i % 4],
    ),
  );
  // The radius is half the width, 115 of 230, which rounds both ends fully. The glass is 14
  // smaller on each side, so its radius of 101 is again half its width of 202. Change these
  // numbers together.
  const window = (x: number) =>
    box(x, 70, 230, 290, 115, '#a86b3b') +
    box(x + 14, 84, 202, 262, 101, '#bfe8fb') +
    path(`M${x + 115} 84 V346 M${x + 14} 220 H${x + 216}`, line('#a86b3b', 12));
  // The glow lies over wall and windows but under the flags and the floor, which cuts off its
  // lower part at 980. The wall runs on to 1000 below the floor, and the strip from 972 to 990
  // covers the seam.
  return [
    glow('a', '#fff1c4', 0.75),
    fade('wall', '#f3c98e', '#e3ac6c'),
    fade('floor', '#c08552', '#8f5b35'),
    box(0, 0, 1280, 1000, 0, 'url(#wall)'),
    planks.join(''),
    window(250),
    window(800),
    disc(640, 620, 560, 'url(#a)'),
    flags.join(''),
    box(0, 980, 1280, 620, 0, 'url(#floor)'),
    box(0, 972, 1280, 18, 0, '#a4693b'),
    floor.join(''),
  ].join('');
}

/** Deep below the ground, before a warm light. */
export function depths(): string {
  // Both rows are painted after the light, whose disc reaches from 300 to 1420, so they hide its
  // lower part and it seems to stand behind them.
  const far: Point[] = [[120, 1216], [430, 1190], [760, 1226], [1080, 1180]]; // biome-ignore format: a line of hills
  const near: Point[] = [[180, 1262], [560, 1240], [900, 1274], [1160, 1236]]; // biome-ignore format: a line of hills
  return [
    fade('a', '#413576', '#7d6bb0', '#5f5092'),
    glow('light', '#ffd98a', 0.42),
    box(0, 0, 1280, 1600, 0, 'url(#a)'),
    disc(640, 860, 560, 'url(#light)'),
    ridge(far, 1280, 1600, '#a08cd0'),
    ridge(near, 1280, 1600, '#9780c8'),
  ].join('');
}

/** High above the land, where only clouds are. */
export function heights(): string {
  // The land stays below 1290, which leaves the upper part to clouds at scales 1.5, 1.95 and 2.4.
  const far: Point[] = [[120, 1332], [450, 1290], [820, 1340], [1120, 1300]]; // biome-ignore format: a line of hills
  const clouds: Point[] = [[250, 870], [690, 420], [1090, 1010], [420, 1180], [930, 690]]; // biome-ignore format: places
  return [
    fade('a', '#62b9f0', '#d9f3fd', '#9ad7f8'),
    box(0, 0, 1280, 1600, 0, 'url(#a)'),
    scatter(clouds, 1280, (x, y, i) => cloud(x, y, 1.5 + (i % 3) * 0.45, '#fff', 0.75)),
    ridge(far, 1280, 1600, '#a9dfa0'),
  ].join('');
}
