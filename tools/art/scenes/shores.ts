import { icon } from '../icons';
import { box, disc, fade, line, oval, path } from '../svg';
import { type Point, palm, ridge, scatter, tree } from './land';
import { type Ground, ground, heaven, landSize, paints, type Sky } from './landscape';

const [WIDTH, HEIGHT] = landSize;

/** Water behind the road. Its near bank has room for the fighters who stand furthest back. */
interface Shore extends Sky, Ground {
  readonly horizon: number;
  readonly water: readonly [far: string, near: string];
  /** The rim that the waves leave on the bank, and the bank. */
  readonly bank: readonly [rim: string, color: string];
  /** Things beyond the water, and plants on its near bank. */
  readonly beyond: string;
  readonly grown: string;
}

const leaves = ['#6fc06a', '#4f9f58'] as const;

function mushroom(x: number, y: number, i: number): string {
  const size = 0.8 + (i % 3) * 0.25;
  const cap = ['#f0705c', '#f5a55a', '#b58ae0'][i % 3];
  const spot = (dx: number, dy: number, r: number) => disc(x + dx * size, y + dy * size, r * size, '#fff6e4');
  return (
    path(
      `M${x - 5 * size} ${y} v${-14 * size} h${10 * size} v${14 * size} q${-5 * size} ${5 * size} ${-10 * size} 0 Z`,
      '#fbeacb',
    ) +
    path(
      `M${x - 16 * size} ${y - 12 * size} q${2 * size} ${-20 * size} ${16 * size} ${-20 * size} q${14 * size} 0 ${16 * size} ${20 * size} q${-16 * size} ${6 * size} ${-32 * size} 0 Z`,
      cap,
    ) +
    spot(-6, -18, 3) +
    spot(4, -24, 2.6) +
    spot(8, -15, 2.4)
  );
}

const washedUp = (x: number, y: number, i: number) =>
  i % 3 ? disc(x, y, 4 + (i % 2) * 2, '#fffaf0') : icon('spiral-shell', x - 15, y - 15, 30);

const farHills: Point[] = [[60, 560], [360, 500], [700, 566], [1000, 486]]; // biome-ignore format: a line of hills
const farBank: Point[] = [[100, 592], [460, 586], [800, 594], [1080, 588]]; // biome-ignore format: a shore
const farTrees: Point[] = [[70, 604], [128, 602], [190, 606], [470, 604], [530, 602], [820, 606], [1010, 604], [1062, 602], [1108, 606]]; // biome-ignore format: places
const nearTrees: Point[] = [[330, 716], [392, 708], [716, 712], [1072, 708], [1140, 714]]; // biome-ignore format: places
const palms: Point[] = [[402, 722], [716, 716], [1084, 720]]; // biome-ignore format: places
const bank: Point[] = [[150, 686], [480, 694], [820, 684], [1130, 692]]; // biome-ignore format: a shore

export const shores = {
  /** A lake in the mushrooms' wood. */
  lakeside: {
    sky: ['#74c9e8', '#a8e0ea', '#e0f5ec'],
    light: '#fff3b0',
    cloud: '#ffffff',
    horizon: 600,
    water: ['#a5e0ee', '#5db9da'],
    bank: ['#f3e6bd', '#86c977'],
    road: ['#f1e2bb', '#dcc898'],
    meadow: ['#74bd6c', '#5ca75c'],
    tufts: '#4f9a55',
    flowers: [],
    bloom: mushroom,
    beyond:
      ridge(farHills, WIDTH, HEIGHT, '#a4dba0') +
      ridge(farBank, WIDTH, HEIGHT, '#82c884') +
      scatter(farTrees, WIDTH, (x, y, i) => tree(x, y, 0.5 + (i % 3) * 0.12, leaves)),
    grown: scatter(nearTrees, WIDTH, (x, y, i) => tree(x, y, [0.85, 1.1, 0.8, 1.15, 0.9][i], leaves)),
  },
  /** A beach before the open sea. */
  beach: {
    sky: ['#4fb8f0', '#93dbf9', '#dcf6fb'],
    light: '#fff6c4',
    cloud: '#ffffff',
    horizon: 574,
    water: ['#62c8e6', '#38a9d6'],
    bank: ['#ffffff', '#f6e2ae'],
    road: ['#fbedc6', '#ecd59c'],
    meadow: ['#f1d697', '#e3bf78'],
    tufts: '#9fb566',
    flowers: [],
    bloom: washedUp,
    beyond: oval(330, 576, 110, 17, '#7cc98e') + palm(300, 566, 0.5) + palm(353, 566, 0.42),
    grown: scatter(palms, WIDTH, (x, y, i) => palm(x, y, [1.05, 0.85, 1.15][i])),
  },
} as const satisfies Record<string, Shore>;

/** A landscape of the adventure at a lake or the sea. */
export function shore(look: Shore): string {
  const { horizon } = look;
  const [rim, land] = look.bank;
  const ripples = Array.from({ length: 16 }, (_, i) => {
    const part = ((i * 7) % 16) / 16;
    const [x, y] = [(i * 211 + 40) % (WIDTH - 130), horizon + 14 + part * 66];
    return path(`M${x} ${y} h${30 + part * 60}`, line('#fff', 2.5 + part * 2, 'stroke-opacity="0.45"'));
  });
  return [
    paints(look),
    fade('water', ...look.water),
    heaven(look),
    look.beyond,
    box(0, horizon, WIDTH, 140, 0, 'url(#water)'),
    box(0, horizon, WIDTH, 4, 0, 'fill="#fff" fill-opacity="0.6"'),
    ripples.join(''),
    ridge(
      bank.map(([x, y]) => [x, y - 9]),
      WIDTH,
      HEIGHT,
      rim,
    ),
    ridge(bank, WIDTH, HEIGHT, land),
    look.grown,
    ground(look),
  ].join('');
}
