/*
 * Draws the emblem as SVG text from fixed coordinates. One outline serves as shadow, rim, gold
 * border and clip path, and sky, rays and hill are clipped to it. Animals and ribbon follow after
 * the clipped group, so they may reach over the shield's edge.
 */
import { icon } from '../icons';
import { disc, fade, glow, oval, path } from '../svg';

/**
 * The drawing doesn't scale with these numbers; they only set its frame.
 */
export const logoSize = [440, 340] as const;

const ray = (i: number) => {
  // Steps of 15 degrees, clockwise from the top. `logo` draws only the even ones, so 12 rays stand
  // 30 degrees apart.
  const turn = (i * Math.PI) / 12;
  // With `i` at 6 the turn is a quarter, and the ray points to the right, towards 385, 160.
  const corner = (angle: number, reach: number) =>
    `${220 + reach * Math.sin(angle)} ${160 - reach * Math.cos(angle)}`;
  return path(
    `M220 160 L${corner(turn - 0.07, 165)} L${corner(turn + 0.07, 165)} Z`,
    'fill="#fff" fill-opacity="0.35"',
  );
};

/** The game's emblem: a lion and two friends on a sunny shield, on a ribbon. */
export function logo(): string {
  // Scaled copies at 0.95 and 0.87 keep the point 220, 156 in place, which leaves a white rim and
  // a gold one around the sky.
  const shield =
    'M220 12 C270 34 318 38 352 36 C360 140 330 236 220 300 C110 236 80 140 88 36 C122 38 170 34 220 12 Z';
  return [
    fade('gold', '#ffe27a', '#f5a021'),
    fade('sky', '#6ccbf7', '#d4f2fc'),
    fade('teal', '#4fb6a8', '#2c8c84'),
    glow('sun', '#fff6c2', 0.9),
    `<clipPath id="inside"><path d="${shield}" transform="translate(220 156) scale(0.87) translate(-220 -156)"/></clipPath>`,
    path(shield, 'fill="#5a3b23" fill-opacity="0.28" transform="translate(0 8)"'),
    path(shield, '#fff'),
    path(shield, 'fill="url(#gold)" transform="translate(220 156) scale(0.95) translate(-220 -156)"'),
    '<g clip-path="url(#inside)">',
    '<rect width="440" height="340" fill="url(#sky)"/>',
    Array.from({ length: 24 }, (_, i) => (i % 2 ? '' : ray(i))).join(''),
    disc(220, 150, 130, 'url(#sun)'),
    oval(220, 290, 190, 84, '#86d06c'),
    '</g>',
    icon('rabbit-face', 92, 118, 104, true),
    icon('fox', 244, 122, 104),
    icon('lion', 146, 66, 148),
    // The ribbon is left empty: the game writes its own name.
    path('M30 232 L8 262 L40 292 H96 V244 Z M410 232 L432 262 L400 292 H344 V244 Z', '#1d635d'),
    path('M58 222 Q220 196 382 222 V286 Q220 260 58 286 Z', '#fff'),
    path('M66 230 Q220 204 374 230 V276 Q220 250 66 276 Z', 'url(#teal)'),
    icon('star', 196, 214, 48),
    icon('star', 140, 222, 34),
    icon('star', 266, 222, 34),
  ].join('');
}
