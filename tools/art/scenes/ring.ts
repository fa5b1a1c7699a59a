/*
 * Paints an arena from back to front: sky, rows of spectators, barrier and sand. The three edge
 * heights at the top of the module divide the picture, and the stands are split evenly between the
 * first two, so moving an edge resizes its neighbours.
 */
import { box, disc, fade, line, oval, path } from '../svg';
import { cloud, scatter, tuft } from './land';
import { landSize } from './landscape';

const [WIDTH, HEIGHT] = landSize;
/** Upper edges of the stands, of their barrier and of the sand. */
const [STANDS_TOP, BARRIER_TOP, SAND_TOP] = [416, 684, 738];
const ROWS = 4;

/** An arena: a ring of sand in front of full stands. */
export function ring(): string {
  // (684 - 416) / 4 = 67 for each row.
  const step = (BARRIER_TOP - STANDS_TOP) / ROWS;
  const crowd = ['#bfe3f5', '#e7b6a8', '#d8c1ef', '#f3e3c3', '#c9e8b8'];
  const rows = Array.from({ length: ROWS }, (_, i) => {
    const y = STANDS_TOP + i * step;
    // Odd rows shift by 28, half the spacing, so heads sit between those of the row above. Steps
    // of 3 through five colours repeat only after five heads.
    const heads = Array.from({ length: 23 }, (_, j) =>
      disc(
        20 + j * 56 + (i % 2) * 28,
        y + step * 0.62,
        17,
        `fill="${crowd[(i * 2 + j * 3) % crowd.length]}" fill-opacity="0.62"`,
      ),
    );
    // The rail comes after the heads and covers their lowest edge.
    return (
      box(0, y, WIDTH, step, 0, i % 2 ? '#cf9a69' : '#d9a877') +
      heads.join('') +
      box(0, y + step - 10, WIDTH, 10, 0, '#bd8556')
    );
  });
  const flags = Array.from({ length: 24 }, (_, i) =>
    path(`M${i * 56} ${STANDS_TOP + 12} h46 l-23 44 Z`, ['#ff9a86', '#ffd964', '#7fd0fb', '#b4e873'][i % 4]),
  );
  return [
    fade('sky', '#5bbdf2', '#c9ecfb'),
    fade('sand', '#f7e3b4', '#ecd095'),
    box(0, 0, WIDTH, STANDS_TOP, 0, 'url(#sky)'),
    scatter([[210, 260], [660, 190], [1010, 300]], WIDTH, (x, y, i) => cloud(x, y, 1 + (i % 2) * 0.3, '#fff', 0.7)), // biome-ignore format: places
    rows.join(''),
    box(0, STANDS_TOP - 4, WIDTH, 14, 0, '#b0713f'),
    flags.join(''),
    box(0, BARRIER_TOP, WIDTH, SAND_TOP - BARRIER_TOP, 0, '#b7743f'),
    box(0, BARRIER_TOP, WIDTH, 14, 0, '#c98a54'),
    box(0, SAND_TOP, WIDTH, HEIGHT - SAND_TOP, 0, 'url(#sand)'),
    oval(640, 1130, 560, 250, line('#fff', 12, 'stroke-opacity="0.4"')),
    scatter([[330, 1440], [700, 1500], [980, 1420]], WIDTH, (x, y) => tuft(x, y, '#d9b877')), // biome-ignore format: places
  ].join('');
}
