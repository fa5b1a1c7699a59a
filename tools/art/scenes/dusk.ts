import { box, disc, fade, glow, path } from '../svg';
import { cloud, fir, type Point, ridge, scatter } from './land';
import { landSize } from './landscape';

const far: Point[] = [[90, 940], [380, 880], [660, 950], [930, 884], [1150, 930]]; // biome-ignore format: a line of hills
const near: Point[] = [[140, 1080], [470, 1010], [800, 1092], [1120, 1024]]; // biome-ignore format: a line of hills
const front: Point[] = [[60, 1330], [420, 1270], [860, 1350], [1180, 1290]]; // biome-ignore format: a line of hills
/** Places of the houses. The middle ones are visible in narrow windows, too. */
const houses: Point[] = [[70, 1004], [310, 1000], [690, 1030], [905, 1010], [1130, 990]]; // biome-ignore format: places

function house(x: number, y: number, size: number): string {
  const at = (dx: number, dy: number, width: number, height: number, paint: string) =>
    box(x + dx * size, y + dy * size, width * size, height * size, 3 * size, paint);
  const window = (dx: number) =>
    disc(x + (dx + 9) * size, y - 36 * size, 34 * size, 'url(#lamp)') + at(dx, -46, 18, 22, '#ffdb83');
  return [
    at(-50, -64, 100, 74, '#6e3c55'),
    path(
      `M${x - 66 * size} ${y - 60 * size} L${x - 38 * size} ${y - 104 * size} H${x + 38 * size} L${x + 66 * size} ${y - 60 * size} Z`,
      '#8c4a57',
    ),
    window(-34),
    window(16),
  ].join('');
}

/** A violet evening over a village with lit windows, dark enough for glowing things in front of it. */
export function dusk(): string {
  const [width, height] = landSize;
  const stars = Array.from({ length: 52 }, (_, i) =>
    disc(
      (i * 397 + 71) % width,
      (i * i * 37 + i * 149) % 760,
      1.3 + (i % 3) * 0.8,
      `fill="#fff" fill-opacity="${0.3 + (i % 4) * 0.15}"`,
    ),
  );
  return [
    fade('sky', '#37305f', '#a35b8b', '#69427f'),
    fade('ground', '#533765', '#3f2b57'),
    glow('light', '#ffefbf', 0.5),
    glow('lamp', '#ffd97a', 0.5),
    box(0, 0, width, 1200, 0, 'url(#sky)'),
    ...stars,
    disc(932, 424, 180, 'url(#light)'),
    disc(932, 424, 62, 'fill="#fff0c4" fill-opacity="0.92"'),
    scatter([[200, 520], [560, 400], [1120, 600]], width, (x, y, i) => cloud(x, y, [1.2, 0.8, 1][i], '#b98ac6', 0.28)), // biome-ignore format: places
    ridge(far, width, height, '#774a82'),
    scatter(houses, width, (x, y, i) => house(x, y, [1, 0.85, 1, 0.9, 0.8][i])),
    ridge(near, width, height, '#614075'),
    scatter([[210, 1052], [560, 1052], [1010, 1062], [1220, 1056]], width, (x, y, i) => fir(x, y, 0.9 + (i % 2) * 0.3, ['#5b4178', '#4d3669'], '#4a3050')), // biome-ignore format: places
    ridge(front, width, height, 'url(#ground)'),
  ].join('');
}
