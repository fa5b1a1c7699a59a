import { box, disc, fade, glow, path } from '../svg';
import { cloud, flower, type Point, ridge, scatter, tree, tuft } from './land';
import { landSize } from './landscape';

const [WIDTH, HEIGHT] = landSize;

const far: Point[] = [[100, 470], [420, 396], [760, 452], [1080, 380]]; // biome-ignore format: a line of hills
const near: Point[] = [[60, 560], [430, 486], [860, 548], [1140, 500]]; // biome-ignore format: a line of hills
const lawn: Point[] = [[180, 640], [560, 600], [900, 650], [1180, 612]]; // biome-ignore format: a line of grass
const trees: Point[] = [[250, 610], [330, 626], [590, 520], [930, 636], [1010, 612], [1160, 600], [70, 620]]; // biome-ignore format: places
const sizes = [1.35, 1.7, 1, 1.75, 1.2, 1.5, 1.3];
/** Heights of the stripes that a mower has left. */
const stripes = [760, 960, 1160, 1360, 1560];

/** A lawn in spring, with cherry trees at its far end. It is plain, so things on it are easy to see. */
export function garden(): string {
  const blooms: Point[] = Array.from({ length: 30 }, (_, i) => [
    (i * 227 + 40) % WIDTH,
    700 + ((i * 163) % 860),
  ]);
  const tufts: Point[] = Array.from({ length: 12 }, (_, i) => [
    (i * 311 + 130) % WIDTH,
    740 + ((i * 251) % 800),
  ]);
  const petals = Array.from({ length: 26 }, (_, i) => {
    const [x, y] = [(i * 193 + 60) % WIDTH, 420 + ((i * 137) % 620)];
    return `<ellipse cx="${x}" cy="${y}" rx="7" ry="4" transform="rotate(${(i * 47) % 180} ${x} ${y})" fill="#ffc4da" fill-opacity="0.8"/>`;
  });
  return [
    fade('sky', '#8fd0f5', '#e6f6fc', '#c3e6f8'),
    fade('lawn', '#a3de82', '#7cc862'),
    glow('light', '#fff6c4', 0.6),
    box(0, 0, WIDTH, 620, 0, 'url(#sky)'),
    disc(880, 330, 190, 'url(#light)'),
    scatter([[180, 300], [520, 250], [840, 320], [1090, 240]], WIDTH, (x, y, i) => cloud(x, y, 0.8 + (i % 2) * 0.3, '#fff', 0.8)), // biome-ignore format: places
    ridge(far, WIDTH, HEIGHT, '#cdeeb0'),
    ridge(near, WIDTH, HEIGHT, '#b4e495'),
    scatter(trees, WIDTH, (x, y, i) => tree(x, y, sizes[i], ['#ffc0d8', '#f8a2c3'], '#a8755a')),
    ridge(lawn, WIDTH, HEIGHT, 'url(#lawn)'),
    ...stripes.map((y) =>
      path(
        `M0 ${y} Q320 ${y - 46} 640 ${y} T1280 ${y} V${y + 96} Q960 ${y + 142} 640 ${y + 96} T0 ${y + 96} Z`,
        'fill="#ffffff" fill-opacity="0.07"',
      ),
    ),
    scatter(tufts, WIDTH, (x, y) => tuft(x, y, '#6bb653')),
    scatter(blooms, WIDTH, (x, y, i) => flower(x, y, ['#ffffff', '#ffd1e3', '#fff1a8'][i % 3])),
    ...petals,
  ].join('');
}
