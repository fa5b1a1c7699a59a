/*
 * Fills the picture with a gradient of water and lays small waves on it, each a crest and a trough
 * of 28.
 */
import { box, fade, line, path } from '../svg';
import type { Point } from './land';
import { landSize } from './landscape';

/**
 * Between heights 500 and 1300 they keep to the sides, leaving the middle free.
 */
const ripples: Point[] = [[330, 210], [690, 260], [940, 190], [300, 420], [1010, 470], [120, 640], [1130, 700], [190, 930], [1090, 980], [90, 1180], [1190, 1230], [360, 1350], [900, 1380], [620, 1480], [520, 330]]; // biome-ignore format: places

/** Quiet water, on which an island can lie. */
export function water(): string {
  const [width, height] = landSize;
  return [
    fade('water', '#93dcf4', '#58b9e6'),
    box(0, 0, width, height, 0, 'url(#water)'),
    ripples
      .map(([x, y]) =>
        path(`M${x} ${y} q14 -13 28 0 q14 13 28 0`, line('#c4eefb', 6, 'stroke-opacity="0.75"')),
      )
      .join(''),
  ].join('');
}
