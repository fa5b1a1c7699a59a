/*
 * Draws soft light and shadow, mostly from gradients that fade out, besides a ring and a platform.
 * A skin with a gradient declares it under the id `a` in the same string as the shapes that use
 * it. `rays` ignores its size and works around a centre at 500, 500; the others follow the size
 * they are given.
 */
import { box, glow, oval, path } from '../svg';
import type { Skins } from './Skins';

const wedge = (turn: number, spread: number, reach: number) => {
  // Angles count clockwise from straight up, hence sine for x and a subtracted cosine for y. With
  // a reach of 500, angle 0 gives 500, 0 and a quarter turn gives 1000, 500.
  const corner = (angle: number) =>
    `${(500 + reach * Math.sin(angle)).toFixed(1)} ${(500 - reach * Math.cos(angle)).toFixed(1)}`;
  return `M500 500 L${corner(turn - spread)} L${corner(turn + spread)} Z`;
};

/** Light and shadow: white or black of differing strength, to be tinted and faded where they are shown. */
export const light = {
  shadow: (width, height) => {
    // Strengths and offsets are paired by index, so both lists must stay equally long. The last
    // strength is 0, so the oval has no hard edge.
    const stops = [0.28, 0.26, 0.2, 0.08, 0].map(
      (strength, i) =>
        `<stop offset="${[0, 0.45, 0.7, 0.88, 1][i]}" stop-color="#2b3a1c" stop-opacity="${strength}"/>`,
    );
    return `<radialGradient id="a">${stops.join('')}</radialGradient>${oval(width / 2, height / 2, width / 2, height / 2, 'url(#a)')}`;
  },
  /** Dark from the foot of the window up to above the bottom menu. */
  shadow_foot: (width, height) => {
    // The two equal stops at the end hold full darkness from 28 percent of the height down to the
    // bottom.
    const stops = [0, 0.3, 0.8, 1, 1].map(
      (strength, i) =>
        `<stop offset="${[0, 0.08, 0.18, 0.28, 1][i]}" stop-color="#0e1422" stop-opacity="${strength}"/>`,
    );
    return `<linearGradient id="a" x2="0" y2="1">${stops.join('')}</linearGradient>${box(0, 0, width, height, 0, 'url(#a)')}`;
  },
  glow: (width, height) => glow('a', '#fff', 0.95) + box(0, 0, width, height, 0, 'url(#a)'),
  glow_gold: (width, height) => glow('a', '#ffdf7a', 0.95) + box(0, 0, width, height, 0, 'url(#a)'),
  ring: (width) =>
    `<g fill="none" stroke="#fff"><circle cx="${width / 2}" cy="${width / 2}" r="${width / 2 - 8}" stroke-width="8"/><circle cx="${width / 2}" cy="${width / 2}" r="${width / 2 - 22}" stroke-width="4" stroke-opacity="0.5"/></g>`,
  rays: () => {
    const strengths = [0.34, 0.2, 0.28, 0.2];
    // Wedges are 22.5 degrees apart. Widths alternate and strengths repeat after four, so the
    // pattern recurs every quarter turn.
    const rays = Array.from({ length: 16 }, (_, i) =>
      path(
        wedge((i * Math.PI) / 8, [0.085, 0.06][i % 2], 500),
        `fill="url(#a)" opacity="${strengths[i % 4]}"`,
      ),
    );
    const stops = [0, 1, 0.75, 0].map(
      (part, i) => `<stop offset="${[0, 0.12, 0.6, 1][i]}" stop-color="#ffeab0" stop-opacity="${part}"/>`,
    );
    // `userSpaceOnUse` makes all wedges share one gradient around the centre. Without it each
    // wedge would get one fitted to its own bounding box.
    return `<radialGradient id="a" gradientUnits="userSpaceOnUse" cx="500" cy="500" r="500">${stops.join('')}</radialGradient>${rays.join('')}`;
  },
  // The light oval ends 12 above the lower edge of the dark one, which shows there as a rim.
  platform: (width, height) =>
    oval(width / 2, height / 2 + 5, width / 2, height / 2 - 5, '#82bd66') +
    oval(width / 2, height / 2 - 5, width / 2, height / 2 - 7, '#a8d98b'),
} satisfies Skins;
