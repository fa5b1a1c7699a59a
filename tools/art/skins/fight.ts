/*
 * Draws the effects and small parts of a fight, such as stars, rings, banners, bars and a torch,
 * as SVG strings. `jagged` computes the outline for both star shapes, and `whiteGradient` supplies
 * the fades that run from left to right. Where a fade is used, the gradient is put in front of the
 * shape that refers to it by id.
 */
import { box, disc, line, path } from '../svg';
import type { Skins } from './Skins';

/** Outline of a star with sharp points. `inner` holds the radii of the inner corners, as shares of the outer radius. */
function jagged(width: number, height: number, points: number, inner: readonly number[]): string {
  const corners = Array.from({ length: points * 2 }, (_, i) => {
    // Even corners reach the full radius, odd ones take the next share from `inner`, starting over
    // at its end. With three shares the inner corners run 0.6, 0.72, 0.54, 0.6 and so on.
    const reach = i % 2 ? inner[(i >> 1) % inner.length] : 1;
    // Starts at the top and moves on by 180 degrees divided by `points`. Four points give -90,
    // -45, 0 and so on.
    const turn = ((i / points - 0.5) * Math.PI * 2) / 2;
    // Width and height scale separately, so a picture that is not square gets a stretched star.
    const x = (width / 2) * (1 + reach * Math.cos(turn));
    const y = (height / 2) * (1 + reach * Math.sin(turn));
    return `${x.toFixed(1)} ${y.toFixed(1)}`;
  });
  return `M${corners.join('L')}Z`;
}

/** A horizontal gradient of white with these opacities. */
const whiteGradient = (id: string, ...opacities: number[]) =>
  `<linearGradient id="${id}">${opacities
    .map(
      (strength, i) =>
        `<stop offset="${i / (opacities.length - 1)}" stop-color="#fff" stop-opacity="${strength}"/>`,
    )
    .join('')}</linearGradient>`;

/** Effects of a fight. */
export const fight = {
  // Two curves share their ends and enclose a crescent. Control points beyond the width only pull
  // the curve: halfway down, the outer one is near 0.81 of the width and the inner one near 0.59.
  fight_slash: (width, height) =>
    path(
      `M8 6 C${width * 1.02} 18 ${width * 1.14} ${height * 0.66} 26 ${height - 6} C${width * 0.78} ${height * 0.72} ${width * 0.8} ${height * 0.26} 8 6 Z`,
      '#fff',
    ),
  fight_arrow: (width, height) => {
    // The shaft runs 2 past the notch of the head, which is painted over it, so no gap shows
    // between them.
    const y = height / 2;
    return (
      path(`M12 ${y} H${width - 20}`, line('#7a4a28', 6)) +
      path(
        `M${width - 2} ${y} L${width - 28} ${y - 11} L${width - 22} ${y} L${width - 28} ${y + 11} Z`,
        '#e8eef5',
      ) +
      path(`M2 ${y - 10} H18 L28 ${y} L18 ${y + 10} H2 L12 ${y} Z`, '#ff8f7d')
    );
  },
  fight_star: (width, height) => path(jagged(width, height, 4, [0.24]), '#fff'),
  // All measures are shares of half the width, so the puff scales as a whole. The rightmost disc
  // ends at 1.42 + 0.5 = 1.92 halves, just inside the picture.
  fight_puff: (width) => {
    const half = width / 2;
    return (
      disc(half, half, half * 0.62, '#fff') +
      disc(half * 0.62, half * 1.2, half * 0.46, '#fff') +
      disc(half * 1.42, half * 1.16, half * 0.5, '#fff') +
      disc(half * 1.2, half * 0.64, half * 0.42, '#fff') +
      disc(half * 0.68, half * 0.74, half * 0.36, '#fff')
    );
  },
  fight_streak: (width, height) =>
    whiteGradient('a', 0, 0.9) + box(0, 0, width, height, height / 2, 'url(#a)'),
  fight_burst: (width, height) => path(jagged(width, height, 11, [0.6, 0.72, 0.54]), '#fff'),
  fight_ring: (width) => {
    const half = width / 2;
    const ring = (radius: number, thick: number, strength: number) =>
      `<circle cx="${half}" cy="${half}" r="${radius}" fill="none" stroke="#fff" stroke-width="${thick}" stroke-opacity="${strength}"/>`;
    // A stroke spreads to both sides of its radius: 6 wide at `half - 4` ends 1 before the edge.
    return (
      disc(half, half, half - 4, 'fill="#fff" fill-opacity="0.14"') +
      ring(half - 4, 6, 0.95) +
      ring(half - 13, 3, 0.6)
    );
  },
  // The ends stay 5 away from the border, which leaves room for half of the stroke of 9.
  fight_plus: (width) => path(`M${width / 2} 5 V${width - 5} M5 ${width / 2} H${width - 5}`, line('#fff', 9)),
  // Five opacities put the stops at 0, 0.25, 0.5, 0.75 and 1. The helper divides by their count
  // less one, so it needs at least two.
  fight_banner: (width, height) =>
    whiteGradient('a', 1, 0.96, 0.85, 0.45, 0) +
    path(`M26 0 H${width} L${width - 26} ${height} H0 Z`, 'url(#a)'),
  // The upper strip starts 20 in and the lower one ends 20 early, in keeping with the slanted ends
  // of `fight_banner`.
  fight_banner_rim: (width, height) =>
    whiteGradient('a', 0, 0.9, 0.8, 0.5, 0) +
    box(20, 0, width - 20, 4, 2, 'url(#a)') +
    box(0, height - 4, width - 20, 4, 2, 'url(#a)'),
  fight_plate: (width, height) =>
    box(0, 0, width, height, 6, '#4b3522') + box(2.5, 2.5, width - 5, height - 5, 4, '#876c55'),
  // The second box lays a brighter band over the upper third.
  fight_bar: (width, height) =>
    box(0, 0, width, height, 3.5, 'fill="#fff" fill-opacity="0.86"') +
    box(0, 1.5, width, height * 0.34, 1.5, '#fff'),
  fight_torch: (width, height) => {
    const half = width / 2;
    return (
      path(`M${half - 7} 26 L${half - 4} ${height - 2} H${half + 4} L${half + 7} 26 Z`, '#8a5c35') +
      path(`M4 6 H${width - 4} L${half + 13} 34 H${half - 13} Z`, '#643f20') +
      box(1, 2, width - 2, 9, 4, '#b98a5d')
    );
  },
} satisfies Skins;
