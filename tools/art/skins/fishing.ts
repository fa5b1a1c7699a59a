/*
 * Draws the things of the fishing game: raft, rod, float, splash, bait, bowl, ruler and small
 * views of ponds. Each skin joins its shapes from back to front, and some borrow a ready icon or a
 * whole scene instead of drawing their own. Several use fixed coordinates and ignore part or all
 * of the requested size, so their pictures have to be given a matching size where they are listed.
 * `fishingThings` ties the skins to their names.
 */
import type { ThingName } from '#assets/standin/kit';
import { icon } from '../icons';
import { pond, ponds } from '../scenes/ponds';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Skin } from './Skins';

/** Seven logs between two beams, and the water around them. */
const raft: Skin = (width) => {
  // Distance from log to log; each is 3 narrower, which leaves a gap. Seven logs end at 8 + 6 * 55
  // + 52 = 390 whatever the width, while the beams do follow the width.
  const wide = 55;
  // Three overlapping boxes shade each log from light to dark, so their order matters. The
  // remainders vary the height and length of the grain, a pattern that repeats only after six
  // logs.
  const logs = Array.from({ length: 7 }, (_, i) => {
    const x = 8 + i * wide;
    return (
      box(x, 8, wide - 3, 34, 13, '#d3a06a') +
      box(x, 26, wide - 3, 40, 10, '#c08850') +
      path(`M${x + 12} ${34 + (i % 3) * 3} h${18 + (i % 2) * 8}`, line('#a56f3c', 3)) +
      box(x, 48, wide - 3, 34, 14, '#9a6638')
    );
  });
  const beam = (y: number) =>
    box(2, y, width - 8, 11, 5, '#8a5a32') + box(2, y, width - 8, 5, 2.5, '#a26e40');
  // The shadow on the water lies below the logs, the beams cross over them, and the foam comes
  // last so that it covers their lower ends.
  return [
    oval(width / 2, 84, width / 2 - 2, 22, 'fill="#1f6a83" fill-opacity="0.32"'),
    ...logs,
    beam(20),
    beam(50),
    path(
      `M4 92 q24 -8 48 0 t48 0 t48 0 t48 0 t48 0 t48 0 t48 0 t44 0`,
      line('#ffffff', 3.5, 'stroke-opacity="0.85"'),
    ),
  ].join('');
};

/** The lower part of the rod, with grip and reel. All parts of the rod point to the right. */
const butt: Skin = (width, height) =>
  box(4, height / 2 - 4, width - 8, 8, 4, '#b97a42') +
  box(4, height / 2 - 4, width - 8, 3.5, 1.7, '#d39a60') +
  box(2, height / 2 - 6.5, 62, 13, 6, '#6b4128') +
  path(`M12 ${height / 2 - 3} h40`, line('#8b5a3b', 2.5)) +
  box(66, height / 2 - 5, 6, 10, 2, '#e8493b') +
  disc(58, height / 2 + 7, 9, '#41566b') +
  disc(58, height / 2 + 7, 5, '#e6eef5') +
  box(width - 12, height / 2 - 4.5, 6, 9, 2, '#e8493b');

/** A part of the rod that gets thinner towards its right end. */
const stick =
  (from: number, to: number, end: string): Skin =>
  (width, height) => {
    // `from` and `to` are half the thickness at the left and right end. The middle part ends with
    // 2.4 and the tip starts with 2.4, so the two meet without a step; change them together.
    const middle = height / 2;
    return (
      path(
        `M2 ${middle - from} L${width - 2} ${middle - to} V${middle + to} L2 ${middle + from} Z`,
        '#b97a42',
      ) +
      path(`M3 ${middle - from * 0.4} L${width - 3} ${middle - to * 0.4}`, line('#d8a268', from * 0.7)) +
      disc(width - 3.5, middle, Math.min(3, middle), end)
    );
  };

/**
 * Only the horizontal centre follows the width; heights are fixed, with the lower stick reaching
 * 62. The red cap is painted over the pale ball, and its lower edge bows down by 2.5 to make the
 * ball look round.
 */
const float: Skin = (width) => {
  const middle = width / 2;
  return (
    path(`M${middle} 48 V62`, line('#4a3226', 4)) +
    path(`M${middle} 10 V16`, line('#4a3226', 4)) +
    box(middle - 4, 2, 8, 8, 3, '#ffc93c') +
    disc(middle, 32, 17, '#fff8ee') +
    path(`M${middle - 17} 32 a17 17 0 0 1 34 0 q-17 5 -34 0 Z`, '#ee4438') +
    path(`M${middle - 10} 25 q2 -6 7 -8`, line('#ffb3aa', 3)) +
    path(`M${middle + 4} 46 a15 15 0 0 0 9 -10`, line('#e2d3c0', 3))
  );
};

/** Shadow of a fish below the surface. It looks to the right. */
const shade: Skin = () =>
  path(
    'M6 6 C14 14 18 18 22 20 C40 2 76 0 100 14 C110 18 116 22 118 24 C112 30 104 34 96 36 C72 46 40 44 22 26 C18 30 14 34 6 42 C10 30 10 18 6 6 Z',
    '#2a7790',
  );

/**
 * Places are fixed and do not follow the size of the splash.
 */
const drops: readonly (readonly [x: number, y: number, radius: number])[] = [
  [18, 52, 6],
  [34, 26, 8],
  [56, 12, 6],
  [78, 22, 10],
  [102, 8, 7],
  [118, 34, 8],
  [136, 56, 5],
];

/**
 * The water's outlines run from 10 to 140 across, so they are centred on 75, and the oval at the
 * foot matches them at width 150. Heights mix both kinds: the feet follow the height, some crests
 * do not.
 */
const splash: Skin = (width, height) =>
  path(
    `M10 ${height - 8} C14 70 26 66 34 ${height - 30} C40 46 52 44 60 ${height - 34} C66 26 84 26 90 ${height - 34} C98 46 110 44 116 ${height - 30} C124 66 136 70 140 ${height - 8} Z`,
    'fill="#e8f8fd" fill-opacity="0.95"',
  ) +
  path(
    `M34 ${height - 8} C40 76 50 70 58 ${height - 22} C66 60 84 60 92 ${height - 22} C100 70 110 76 116 ${height - 8} Z`,
    '#b9e4f2',
  ) +
  drops.map(([x, y, radius]) => disc(x, y, radius, '#ffffff')).join('') +
  oval(width / 2, height - 8, width / 2 - 4, 7, 'fill="#ffffff" fill-opacity="0.85"');

/**
 * Drawn 3 inside the border, since half of the 3.5 wide stroke lies outside the oval.
 */
const ring: Skin = (width, height) =>
  oval(width / 2, height / 2, width / 2 - 3, height / 2 - 3, line('#ffffff', 3.5, 'stroke-opacity="0.85"'));

/** An open tin of earth, with a worm that looks out. */
const tin: Skin = () =>
  fade('a', '#f39a4a', '#d96f2e') +
  oval(60, 110, 54, 9, 'fill="#3b2412" fill-opacity="0.22"') +
  path('M7 44 V98 A53 12 0 0 0 113 98 V44 Z', 'url(#a)') +
  path('M7 60 A53 11 0 0 0 113 60 V82 A53 11 0 0 1 7 82 Z', '#ffd98a') +
  oval(60, 42, 54, 14, '#c7d0d8') +
  oval(60, 43, 47, 10.5, '#4a2d1b') +
  path('M26 42 q8 -7 16 -2 q10 -6 20 0 q12 -5 24 2', line('#6b4429', 5)) +
  path('M74 42 C88 36 84 24 70 24 C54 25 46 20 52 12 C56 7 60 8 62 10', line('#f0716f', 9)) +
  path('M74 42 C88 36 84 24 70 24 C54 25 46 20 52 12 C56 7 60 8 62 10', line('#ff9d96', 4)) +
  disc(62, 9, 1.8, '#4a2d1b');

/**
 * Fixed coordinates around x 40, with the size ignored. The fish comes after the water and before
 * the bubbles and the shine, so it appears to swim behind the glass.
 */
const bowl: Skin = () =>
  fade('a', '#d8f3fd', '#7cc9ec') +
  oval(40, 74, 26, 4, 'fill="#3b2412" fill-opacity="0.2"') +
  path('M22 12 H58 C72 22 76 34 76 44 C76 62 60 72 40 72 C20 72 4 62 4 44 C4 34 8 22 22 12 Z', '#e9f8fe') +
  path('M7 36 Q24 31 40 36 T73 36 C75 58 60 69 40 69 C20 69 5 58 7 36 Z', 'url(#a)') +
  icon('tropical-fish', 26, 38, 26) +
  disc(56, 46, 2.6, 'fill="#fff" fill-opacity="0.8"') +
  disc(60, 40, 1.8, 'fill="#fff" fill-opacity="0.8"') +
  path('M14 32 C16 26 19 22 23 18', line('#ffffff', 4)) +
  box(19, 6, 42, 9, 4.5, '#a9dcef');

/**
 * The dark disc has the same radius as the bright one but sits 2 lower, which leaves a thin edge
 * at the bottom.
 */
const coin: Skin = () =>
  disc(40, 41, 36, '#d98a17') +
  disc(40, 39, 36, '#ffd34d') +
  disc(40, 39, 28, '#f6b02c') +
  disc(40, 40, 26.5, '#ffc63f') +
  icon('fish', 21, 21, 38);

/** A ruler without numbers, on which the screen shows a fish's length. */
const ruler: Skin = (width, height) => {
  // 39 marks make 38 gaps, with 10 left free at both ends. At width 400 a mark stands at every 10
  // units from 10 to 390, and every fifth, beginning with the first, is longer.
  const marks = Array.from({ length: 39 }, (_, i) => {
    const x = 10 + (i * (width - 20)) / 38;
    return `M${x.toFixed(1)} 3 v${i % 5 ? 7 : 13}`;
  });
  return (
    box(0, 2, width, height - 2, 8, '#c99a4a') +
    box(0, 0, width, height - 5, 8, '#ffe39a') +
    path(marks.join(' '), line('#b98433', 2))
  );
};

/**
 * Each `t` mirrors the control point before it, so crests and troughs alternate. The wave always
 * ends at x 85, and only its height in the picture depends on the size.
 */
const ripple: Skin = (_width, height) =>
  path(`M5 ${height / 2 + 3} q10 -13 20 0 t20 0 t20 0 t20 0`, line('#ffffff', 6, 'stroke-opacity="0.9"'));

/** A small view of a pond, with its sun, its far bank and its water. */
const island =
  (name: keyof typeof ponds): Skin =>
  (width, height) =>
    `<svg width="${width}" height="${height}" viewBox="226 388 ${(width / 0.3).toFixed(0)} ${(height / 0.3).toFixed(0)}" preserveAspectRatio="xMidYMid slice">${pond(ponds[name])}</svg>`;

/**
 * The check allows names to be missing but rejects any that is not a `ThingName`. The `isle_`
 * views show their pond at a scale of 0.3, so a picture 120 wide takes in 400 units of the scene.
 */
export const fishingThings = {
  // An otter that leans back to the left, with a paw in front of its belly.
  angler: (width) => icon('otter', 0, 0, width),
  raft,
  rod_butt: butt,
  rod_mid: stick(3.4, 2.4, '#e8493b'),
  rod_tip: stick(2.4, 1.2, '#4a3226'),
  // The box is 1 lower than the picture, which must therefore be higher than 1.
  line: (width, height) => box(0, 0.5, width, height - 1, 1, '#ffffff'),
  float,
  fish_shade: shade,
  wave: ring,
  splash,
  bait_tin: tin,
  fish_bowl: bowl,
  fish_coin: coin,
  ruler,
  ripple,
  isle_pond: island('pond'),
  isle_maple: island('maple'),
  isle_bay: island('bay'),
  isle_reef: island('reef'),
  isle_ice: island('ice'),
  isle_stars: island('stars'),
  isle_clouds: island('clouds'),
} satisfies Partial<Record<ThingName, Skin>>;
