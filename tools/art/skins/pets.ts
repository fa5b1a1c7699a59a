/*
 * Draws the workplaces of the pets, the running wheel, a net and a helmet. The three workplaces
 * are joined into strings once, when the module loads, and `work` wraps each in a skin that halves
 * its scale. Their helpers for coins, flowers and beds use the undivided coordinates. The wheel
 * alone follows the width it is given; the other pictures are laid out at fixed coordinates.
 */
import type { ThingName } from '#assets/standin/kit';
import { icon } from '../icons';
import { box, disc, fade, glow, line, oval, path } from '../svg';
import type { Skin } from './Skins';

/** Workplaces are drawn at this size and stored at half of it, as backgrounds needn't be sharp. */
const [WIDTH, HEIGHT] = [576, 514];
/**
 * The body has to be laid out for 576 by 514 and comes out at 288 by 257. The skin ignores the
 * size it is called with, so it fits only a picture of that size.
 */
const work =
  (body: string): Skin =>
  () =>
    `<g transform="scale(0.5)">${body}</g>`;

/**
 * Places name the centre of a coin, but `icon` is given the upper left corner, hence half the size
 * is taken off: 492, 246 at size 46 starts at 469, 223. Later coins lie over earlier ones, so the
 * order decides how a heap looks.
 */
const coins = (...places: readonly (readonly [x: number, y: number, size: number])[]) =>
  places.map(([x, y, size]) => icon('coin', x - size / 2, y - size / 2, size)).join('');

/** A cave with a lamp, a cart full of coins, and more of them in the rock. */
const mine = work(
  [
    fade('a', '#55402f', '#7d5f45'),
    fade('b', '#b98f63', '#8f6a46'),
    glow('c', '#ffe9a0', 0.9),
    box(0, 0, WIDTH, HEIGHT, 0, 'url(#a)'),
    path('M0 0 H576 V70 C500 130 430 60 350 104 C270 146 200 70 120 112 C70 138 30 120 0 138 Z', '#3f2e21'),
    disc(120, 196, 190, 'url(#c)'),
    path('M120 0 V142', line('#2e2018', 6)),
    box(96, 138, 48, 14, 5, '#f4813a'),
    box(103, 152, 34, 52, 9, '#fff1b5'),
    path('M0 366 C120 340 420 350 576 336 V514 H0 Z', 'url(#b)'),
    path('M576 150 C500 160 470 214 452 262 C436 306 398 332 376 386 H576 Z', '#6f5743'),
    path('M576 206 C520 214 500 262 486 300 C474 334 452 350 440 386 H576 Z', '#826a53'),
    coins([492, 246, 46], [538, 304, 54], [470, 326, 44], [524, 372, 48], [432, 362, 34]),
    // The cart
    coins(
      [44, 330, 48],
      [82, 316, 52],
      [122, 318, 50],
      [160, 332, 46],
      [64, 346, 46],
      [104, 342, 50],
      [142, 348, 46],
    ),
    path('M8 344 H196 L178 430 H26 Z', '#a5683a'),
    path('M8 344 H196 L192 362 H12 Z', '#c3824d'),
    path('M60 364 L66 428 M102 364 V428 M144 364 L138 428', line('#83502b', 5)),
    disc(56, 440, 22, '#4a3526'),
    disc(56, 440, 9, '#b5bcc6'),
    disc(148, 440, 22, '#4a3526'),
    disc(148, 440, 9, '#b5bcc6'),
    path('M0 464 H232', line('#5d4633', 8)),
    oval(262, 446, 100, 16, 'fill="#3b2412" fill-opacity="0.22"'),
  ].join(''),
);

/**
 * `x` and `y` are the centre of the coin that serves as the blossom. It is painted last to hide
 * the top of the stem, which reaches 1.4 sizes down: from 262 at size 38 it ends at 315.2.
 */
const flower = (x: number, y: number, size: number) =>
  path(`M${x} ${y + size * 1.4} V${y}`, line('#3f9a3a', size * 0.12)) +
  path(
    `M${x} ${y + size * 1.1} q ${-size * 0.6} 0 ${-size * 0.6} ${-size * 0.45} q ${size * 0.6} 0 ${size * 0.6} ${size * 0.45} q ${size * 0.6} 0 ${size * 0.6} ${-size * 0.45} q ${-size * 0.6} 0 ${-size * 0.6} ${size * 0.45}`,
    '#52b34a',
  ) +
  icon('coin', x - size / 2, y - size / 2, size);
/**
 * A wavy strip of soil across the whole width. In `field` a bed follows each row of flowers, so
 * that it covers the feet of their stems. `y` is its upper edge at the left border and `high` its
 * thickness there.
 */
const bed = (y: number, high: number) =>
  path(
    `M0 ${y} C160 ${y - 16} 420 ${y + 14} 576 ${y - 6} V${y + high} C420 ${y + high + 16} 160 ${y + high - 14} 0 ${y + high} Z`,
    '#9b6a40',
  );

/** A field on which coins grow. */
const field = work(
  [
    fade('a', '#7cc9f7', '#d9f1ff'),
    box(0, 0, WIDTH, HEIGHT, 0, 'url(#a)'),
    disc(430, 96, 42, '#ffdd6b'),
    icon('cloud', 56, 34, 128),
    icon('cloud', 262, 18, 84),
    path('M0 246 C110 196 230 232 330 212 C430 194 510 216 576 196 V514 H0 Z', '#8ed36b'),
    path('M0 300 C160 276 420 306 576 282 V514 H0 Z', '#74bf55'),
    ...[40, 124, 208, 292, 376, 460, 544].map((x) => flower(x, 262, 38)),
    bed(308, 14),
    ...[26, 118, 424, 514].map((x) => flower(x, 340, 50)),
    bed(408, 20),
    path('M0 452 C160 436 420 466 576 442 V514 H0 Z', '#65b04a'),
    bed(488, 26),
    oval(262, 444, 110, 15, 'fill="#3b2412" fill-opacity="0.18"'),
  ].join(''),
);

/** A room with money bags and a stand for the running wheel. */
const room = work(
  [
    fade('a', '#f3cf9b', '#f8e0b9'),
    box(0, 0, WIDTH, HEIGHT, 0, 'url(#a)'),
    ...[96, 192, 288, 384, 480].map((x) => box(x - 2, 0, 4, 404, 0, 'fill="#c99a5f" fill-opacity="0.35"')),
    box(0, 398, WIDTH, 12, 0, '#a36b3b'),
    box(0, 410, WIDTH, 104, 0, '#c58a52'),
    path('M0 446 H576 M0 484 H576', line('#a8723f', 3)),
    // Stand of the wheel
    path('M260 296 L170 470 M260 296 L350 470', line('#7a4d2a', 20)),
    path('M404 286 H452 V322', line('#7a4d2a', 16)),
    icon('money-bag', -6, 386, 74),
    icon('money-bag', 46, 352, 106),
    coins([438, 356, 40], [462, 366, 36]),
    path('M406 378 H496 L484 476 H418 Z', '#2f8fe0'),
    path('M406 378 H496 L494 394 H408 Z', '#5db0f2'),
    oval(262, 452, 90, 12, 'fill="#3b2412" fill-opacity="0.16"'),
  ].join(''),
);

/** The running wheel. It has a picture of its own because it turns. */
const wheel: Skin = (width) => {
  const middle = width / 2;
  // Each line runs through the centre from rim to rim, so six of them, 30 degrees apart, make
  // twelve spokes. Going on past a half turn would only draw the same lines again.
  const spokes = Array.from({ length: 6 }, (_, i) => {
    const angle = (i * Math.PI) / 6;
    // The spokes end on the middle of the rim, 8 inside the picture. The rim's widest stroke, 13,
    // reaches 6.5 outwards from there and so isn't cut off.
    const [x, y] = [Math.cos(angle), Math.sin(angle)].map((part) => part * (middle - 8));
    return `M${middle - x} ${middle - y} L${middle + x} ${middle + y}`;
  });
  // Rim and hub come after the spokes and cover their ends and their crossing. All parts share one
  // centre, so the wheel doesn't wobble as it turns.
  return (
    path(spokes.join(' '), line('#8fb2cc', 3, 'stroke-opacity="0.75"')) +
    disc(middle, middle, middle - 8, line('#5f8db3', 13)) +
    disc(middle, middle, middle - 8, line('#a9d6f2', 7)) +
    disc(middle, middle, 9, '#5f8db3')
  );
};

const WHITE = '#ffffff';

/** A net on a long stick, for catching pets. */
const net: Skin = () => {
  const dome = 'M16 174 C12 66 70 10 121 10 C172 10 230 66 226 174';
  // Cords from the top of the dome to its foot. The bend of each lies 32 percent further from the
  // middle at 121 than its foot does, so a foot at 34 bends by way of 6.16, while the middle cord
  // stays straight.
  const ribs = [34, 78, 121, 164, 208].map((x) => `M121 10 Q${x + (x - 121) * 0.32} 70 ${x} 178`);
  const rings = [56, 92, 130].map((y, i) => {
    // Half the width of the net at the height with the same index. Another ring needs another
    // number here, or its coordinates become `NaN`.
    const half = [66, 89, 101][i];
    return `M${121 - half} ${y} Q121 ${y + 26} ${121 + half} ${y}`;
  });
  // The hoop comes last, so that it covers the end of the stick and the feet of the dome. Stick
  // and hoop are each drawn twice, the darker and wider stroke first, which gives them an edge.
  return (
    path(`M216 168 L304 92`, line('#7c4a25', 15)) +
    path(`M216 168 L304 92`, line('#c98a50', 9)) +
    path(dome, line(WHITE, 4)) +
    path([...ribs, ...rings].join(' '), line(WHITE, 2.4, 'stroke-opacity="0.9"')) +
    oval(121, 180, 108, 20, line('#7c4a25', 13)) +
    oval(121, 180, 108, 20, line('#d59a62', 7))
  );
};

/** The helmet of a captured pet. */
const helmet: Skin = () =>
  fade('a', '#ffe264', '#f3a51d') +
  path('M10 50 C10 18 32 4 56 4 C80 4 102 18 102 50 Z', 'url(#a)') +
  path('M44 8 C42 20 42 36 43 50 H69 C70 36 70 20 68 8 C60 3 52 3 44 8 Z', '#fff0a0') +
  path('M26 20 C20 28 17 38 17 48', line('#fff', 4, 'stroke-opacity="0.55"')) +
  box(2, 47, 108, 13, 6.5, '#e08a12') +
  box(2, 45, 108, 10, 5, '#ffc63a');

export const petThings = {
  work_mine: mine,
  work_field: field,
  work_room: room,
  work_wheel: wheel,
  pet_net: net,
  pet_helmet: helmet,
} satisfies Partial<Record<ThingName, Skin>>;
