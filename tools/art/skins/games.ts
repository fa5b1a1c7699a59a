/*
 * Draws the pieces of several small games: blocks, jars, lanterns, a cloud and a trunk. Factories
 * turn a few colours and measures into skins, which are collected by game and then merged into
 * `gameThings`. Apart from the trunk, these skins ignore the requested size and draw at fixed
 * coordinates, so a picture's size has to fit them. As everywhere in these skins, later shapes
 * cover earlier ones.
 */
import type { KitName, ThingName } from '#assets/standin/kit';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Skin } from './Skins';

// --- blocks to jump on ---

/** Centre of a block's top in its picture. */
const [TOP_X, TOP_Y] = [140, 80];
/** Scale at which the game shows the blocks. */
const BLOCK_SCALE = 0.9;

interface Block {
  /** Half axes of the block's top, as the game shows them. */
  readonly axes: readonly [across: number, along: number];
  /**
   * Plain colour of the upper face; the pale outline and the dot are painted over it.
   */
  readonly top: string;
  /**
   * A cube paints its two visible faces with these, while a drum blends from the first to the
   * second across its round side.
   */
  readonly sides: readonly [left: string, right: string];
  /**
   * Colour of the dot on top. Left out, it falls to the default of `dot`, which is white.
   */
  readonly mark?: string;
  /**
   * Adds glossy scratches to the top. Only `cube` reads it, so it has no effect on a drum.
   */
  readonly isIce?: boolean;
}

const dot = (color = '#ffffff') => oval(TOP_X, TOP_Y, 15, 9, `fill="${color}" fill-opacity="0.85"`);

/**
 * The side faces reach up to the middle of the block, and the top is painted after them to close
 * the shape. The corners are computed once, when the skin is made.
 */
function cube({ axes, top, sides: [left, right], mark, isIce }: Block): Skin {
  // The axes are given as seen in the game, so they are enlarged here to come out right after
  // scaling. An axis of 112 becomes about 124.4, which puts the left corner at 15.6.
  const [a, b] = axes.map((axis) => axis / BLOCK_SCALE);
  const depth = 86;
  return () =>
    [
      path(
        `M${TOP_X - a} ${TOP_Y} L${TOP_X} ${TOP_Y + b} V${TOP_Y + b + depth} L${TOP_X - a} ${TOP_Y + depth} Z`,
        left,
      ),
      path(
        `M${TOP_X + a} ${TOP_Y} L${TOP_X} ${TOP_Y + b} V${TOP_Y + b + depth} L${TOP_X + a} ${TOP_Y + depth} Z`,
        right,
      ),
      path(
        `M${TOP_X} ${TOP_Y - b} L${TOP_X + a} ${TOP_Y} L${TOP_X} ${TOP_Y + b} L${TOP_X - a} ${TOP_Y} Z`,
        top,
      ),
      path(
        `M${TOP_X} ${TOP_Y - b + 8} L${TOP_X + a - 14} ${TOP_Y} L${TOP_X} ${TOP_Y + b - 8} L${TOP_X - a + 14} ${TOP_Y} Z`,
        line('#ffffff', 3, 'stroke-opacity="0.45"'),
      ),
      isIce
        ? path(
            `M${TOP_X - 66} ${TOP_Y + 2} l30 -16 M${TOP_X - 44} ${TOP_Y + 12} l18 -10 M${TOP_X + 30} ${TOP_Y + 14} l30 -16`,
            line('#fff', 5),
          )
        : '',
      dot(mark),
    ].join('');
}

/**
 * Shares the centre and scaling of `cube`, but has one curved side. Its lower edge uses the same
 * half axes as the top, so both ends have the same curve. The gradient sets no direction and
 * therefore runs from left to right.
 */
function drum({ axes, top, sides: [light, deep], mark }: Block): Skin {
  const [a, b] = axes.map((axis) => axis / BLOCK_SCALE);
  const depth = 84;
  return () =>
    [
      `<linearGradient id="a"><stop offset="0" stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>`,
      path(
        `M${TOP_X - a} ${TOP_Y} V${TOP_Y + depth} A${a} ${b} 0 0 0 ${TOP_X + a} ${TOP_Y + depth} V${TOP_Y} Z`,
        'fill="url(#a)"',
      ),
      oval(TOP_X, TOP_Y, a, b, top),
      oval(TOP_X, TOP_Y, a - 8, b - 5, line('#ffffff', 3, 'stroke-opacity="0.5"')),
      dot(mark),
    ].join('');
}

/**
 * Half axes keep a ratio of about 1.7 to 1.8, so all blocks look as if seen from the same angle. A
 * new block should stay near it.
 */
const blocks = {
  block_0: cube({ axes: [112, 62], top: '#93d574', sides: ['#ab7341', '#885c31'] }),
  block_1: cube({ axes: [100, 57], top: '#ffd7a0', sides: ['#e5943e', '#c67824'] }),
  block_2: cube({ axes: [100, 57], top: '#ffb8af', sides: ['#e4695e', '#c24c44'] }),
  block_3: cube({ axes: [88, 50], top: '#c0e5ff', sides: ['#5cacdf', '#3f87bf'] }),
  block_4: cube({ axes: [88, 50], top: '#e2caff', sides: ['#9d6fd9', '#7d50b8'] }),
  block_5: drum({ axes: [83, 49], top: '#fff3d8', sides: ['#e3b062', '#cf9646'], mark: '#f58a26' }),
  block_6: drum({ axes: [70, 41], top: '#ffdfe9', sides: ['#e883a8', '#cf6289'] }),
  block_7: cube({ axes: [83, 47], top: '#ffe987', sides: ['#f2ad22', '#d08812'] }),
  block_8: cube({
    axes: [100, 57],
    top: '#e6f9ff',
    sides: ['#a2def3', '#78c5e1'],
    mark: '#a9d9ee',
    isIce: true,
  }),
} satisfies Partial<Record<ThingName, Skin>>;

// --- jars ---

interface Clay {
  /**
   * Used for the whole jar only; the shards do without it.
   */
  readonly light: string;
  /**
   * The lower shade of a whole jar, but the upper shade of its shards, which makes the broken
   * pieces darker.
   */
  readonly main: string;
  readonly deep: string;
}

/**
 * The dark band on the right follows the body's outline and is half transparent, so it must come
 * after the body. Neck and lid are stacked last and hide the body's flat upper edge.
 */
const jar =
  ({ light, main, deep }: Clay): Skin =>
  () =>
    [
      fade('a', light, main),
      oval(50, 92, 34, 6, 'fill="#1d1330" fill-opacity="0.3"'),
      path('M22 38 C4 52 6 80 26 91 H74 C94 80 96 52 78 38 Z', 'url(#a)'),
      path('M70 38 C90 54 88 82 66 91 H74 C94 80 96 52 78 38 Z', `fill="${deep}" fill-opacity="0.55"`),
      path('M15 58 C36 70 64 70 85 58', line('#ffffff', 4, 'stroke-opacity="0.55"')),
      box(22, 27, 56, 13, 6, deep),
      box(27, 17, 46, 13, 6, light),
      disc(50, 11, 8, main),
    ].join('');

const shards =
  ({ main, deep }: Clay): Skin =>
  () =>
    [
      fade('a', main, deep),
      oval(50, 88, 38, 6, 'fill="#1d1330" fill-opacity="0.3"'),
      path('M12 68 L22 56 L32 66 L44 52 L54 66 L68 54 L76 66 L88 58 C90 74 82 86 72 89 H28 C18 86 10 80 12 68 Z', 'url(#a)'), // biome-ignore format: a broken edge
      path('M2 90 L12 80 L18 90 Z M84 90 L94 78 L99 91 Z', deep),
    ].join('');

/**
 * Each entry colours a jar and its shards, so the two pictures of a pair match.
 */
const clays: readonly Clay[] = [
  { light: '#ffb08a', main: '#dd6a4b', deep: '#9e3f36' },
  { light: '#c39bf3', main: '#8b5cc9', deep: '#5e3a95' },
  { light: '#8fe0d2', main: '#3fa596', deep: '#25716f' },
];
const jars = {
  jar_1: jar(clays[0]),
  jar_1_open: shards(clays[0]),
  jar_2: jar(clays[1]),
  jar_2_open: shards(clays[1]),
  jar_3: jar(clays[2]),
  jar_3_open: shards(clays[2]),
} satisfies Partial<Record<ThingName, Skin>>;

// --- lanterns ---

const lantern =
  (light: string, deep: string, trim: string): Skin =>
  () => {
    // Two ovals around the same centre give four upright ribs. Their half height of 38 keeps them
    // within the body's 40.
    const ribs = [14, 30].map((rx) => oval(55, 68, rx, 38, line('#ffffff', 2.5, 'stroke-opacity="0.4"')));
    // The cords come first, so that the caps cover their ends: the upper cord runs to 22 and the
    // cap starts at 20.
    return [
      fade('a', light, deep),
      path('M55 0 V22', line(trim, 4)),
      path('M46 118 V140 M55 118 V148 M64 118 V140', line(trim, 4)),
      oval(55, 68, 48, 40, 'url(#a)'),
      ...ribs,
      box(34, 20, 42, 12, 5, trim),
      box(34, 106, 42, 12, 5, trim),
    ].join('');
  };

const lanterns = {
  lantern_0: lantern('#cdbfa8', '#a2947c', '#857657'),
  lantern_1: lantern('#ff8d74', '#de3f35', '#ffc94a'),
  lantern_2: lantern('#ffbf62', '#f1842a', '#ffe08a'),
  lantern_3: lantern('#d3a6fb', '#8f5adb', '#ffe08a'),
  lantern_4: lantern('#fff0a0', '#f5b32b', '#e04f3c'),
} satisfies Partial<Record<ThingName, Skin>>;

/** A cloud that carries something. */
const cloud: Skin = () =>
  [
    [46, 88, 38],
    [92, 58, 50],
    [146, 64, 46],
    [180, 92, 34],
  ]
    .map(([x, y, r]) => disc(x, y, r, '#ffffff'))
    .join('') + box(20, 84, 184, 44, 22, '#ffffff');

/**
 * Spreading would let a later group replace an equal name from an earlier one; the prefixes keep
 * the names apart.
 */
export const gameThings = { ...blocks, ...jars, ...lanterns, cloud };

/** A trunk to fly around, which stretches below its sawn upper end. */
export const trunks = {
  // Only the trunk grows with the height; the sawn end stays at the top. The innermost ring is 36
  // narrower than half the width, so the width must exceed 72. Replacing `round` with `butt` cuts
  // the grain lines off flat at their ends.
  pillar: (width, height) =>
    [
      `<linearGradient id="a"><stop offset="0" stop-color="#c98b55"/><stop offset="0.35" stop-color="#b87a46"/><stop offset="1" stop-color="#8d5930"/></linearGradient>`,
      path(`M2 19 V${height} H${width - 2} V19 Z`, 'fill="url(#a)"'),
      path(
        `M22 40 V${height} M${width - 26} 36 V${height}`,
        line('#7c4c28', 4, 'stroke-opacity="0.45"').replace('round', 'butt'),
      ),
      oval(width / 2, 19, width / 2, 18, '#7a4a26'),
      oval(width / 2, 18, width / 2 - 4, 14, '#f4d3a0'),
      oval(width / 2, 18, width / 2 - 20, 9, line('#cf9c62', 3)),
      oval(width / 2, 18, width / 2 - 36, 4.5, line('#cf9c62', 3)),
    ].join(''),
} satisfies Partial<Record<KitName, Skin>>;
