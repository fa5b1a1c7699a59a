/*
 * Builds the pictures of the guild's buildings and the things around them as strings of SVG. The
 * drawing functions join shapes in painting order, so a later shape covers an earlier one, and
 * reordering a list changes what is hidden. Small helpers for shadows, windows, doors and blossoms
 * are shared between the larger pictures. Where a width is used it mostly finds the middle, while
 * nearly all other coordinates are fixed, so a picture only looks right at the size it was laid
 * out for. Gradient ids such as `w` and `r` recur, so two of these bodies in one document would
 * compete for them.
 */
import type { ThingName } from '#assets/standin/kit';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Skin, Skins } from './Skins';

const WOOD = '#a9683c';
const DARK = '#7d4a2a';
const STONE = '#bda88c';

/**
 * Flat shadow on the ground. Its vertical radius is a twelfth of `rx`, so 188 gives about 16. It
 * has to come before the walls, or it would darken them.
 */
const shade = (x: number, y: number, rx: number) =>
  oval(x, y, rx, rx / 12, 'fill="#1d3a18" fill-opacity="0.28"');

/** A lit window. */
function lit(x: number, y: number, width: number, height: number): string {
  // The bars come last so that they cross the panes. The pane is inset by 5 on each side, so a
  // window must be more than 10 wide and high; at 56 by 60 the pane is 46 by 50 and its warmer
  // lower part 25 high.
  return (
    box(x, y, width, height, 8, WOOD) +
    box(x + 5, y + 5, width - 10, height - 10, 4, '#fff3b8') +
    box(x + 5, y + height / 2, width - 10, height / 2 - 5, 4, '#ffdf7c') +
    box(x + width / 2 - 2.5, y, 5, height, 0, WOOD) +
    box(x, y + height / 2 - 2.5, width, 5, 0, WOOD)
  );
}

/** An arched door whose foot stands at `y`. */
function door(x: number, y: number, width: number, height: number, paint = WOOD): string {
  // `inset` draws in the sides and the top but not the foot, so both outlines end at `y`. The top
  // is a half circle: a width of 78 with an inset of 6 gives a radius of 33.
  const arch = (inset: number) => {
    const [left, round] = [x - width / 2 + inset, width / 2 - inset];
    // The arc starts one radius below the top, so its highest point lands at `y - height + inset`.
    return `M${left} ${y} V${y - height + inset + round} a${round} ${round} 0 0 1 ${2 * round} 0 V${y} Z`;
  };
  return path(arch(0), DARK) + path(arch(6), paint);
}

/**
 * Centres are 14 apart and the radius is 7, so neighbours just touch. The three colours repeat,
 * and the fourth blossom has the first one again.
 */
const blossoms = (x: number, y: number, count: number) =>
  Array.from({ length: count }, (_, i) =>
    disc(x + i * 14, y, 7, ['#fff4d6', '#ffb8ce', '#ffffff'][i % 3]),
  ).join('');

function lodge(width: number): string {
  // Roof, door and shadow follow `middle`, but the walls and beams stand at fixed places from 44
  // to 356. The two only fit together at a width of 400.
  const middle = width / 2;
  // `low` moves the outline down and `out` widens it on both sides. The dark roof is painted 10
  // lower and before the bright one, so a strip of it shows below as the thickness of the roof.
  const roof = (low: number, out: number) =>
    `M${middle} ${8 + low} L${width - 8 + out} ${172 + low} q10 16 -14 22 l-22 2 L${middle} ${58 + low} L${44 - out} ${196 + low} l-22 -2 q-24 -6 -14 -22 Z`;
  return [
    fade('w', '#fbe3b4', '#f1cc90'),
    fade('r', '#f08b62', '#cf5a3b'),
    shade(middle, 324, 188),
    box(286, 34, 40, 110, 4, '#c08a5e'),
    box(280, 24, 52, 16, 6, '#8f5a38'),
    path(`M${middle} 30 L352 180 V300 H48 V180 Z`, 'url(#w)'),
    box(44, 172, 312, 13, 5, WOOD),
    box(44, 172, 14, 130, 5, WOOD),
    box(342, 172, 14, 130, 5, WOOD),
    path(roof(10, 0), '#a8432b'),
    path(roof(0, 0), 'url(#r)'),
    path(`M${middle - 12} 34 L62 152`, line('#ffc2a0', 6, 'stroke-opacity="0.6"')),
    lit(72, 212, 56, 60),
    lit(272, 212, 56, 60),
    box(68, 266, 64, 14, 6, DARK),
    box(268, 266, 64, 14, 6, DARK),
    blossoms(79, 264, 4),
    blossoms(279, 264, 4),
    box(40, 296, 320, 24, 6, STONE),
    box(40, 296, 320, 9, 4, '#d2bfa2'),
    door(middle, 316, 78, 98),
    box(middle - 1.5, 226, 3, 90, 0, DARK),
    disc(middle - 9, 276, 4.5, '#ffd94d'),
    disc(middle + 9, 276, 4.5, '#ffd94d'),
    box(middle - 58, 314, 116, 12, 5, '#d2bfa2'),
  ].join('');
}

function workshop(width: number): string {
  const middle = width / 2;
  // Eight small discs, 45 degrees apart on a circle of radius 15, become the teeth of a cogwheel
  // once the grey disc of that radius covers their inner halves. They reach out to 20 and so stay
  // within the pale disc of 26, which has to be painted before them.
  const teeth = Array.from({ length: 8 }, (_, i) => {
    const angle = (i * Math.PI) / 4;
    return disc(middle + 15 * Math.cos(angle), 64 + 15 * Math.sin(angle), 5, '#9a93a8');
  });
  return [
    fade('w', '#f6eddd', '#e3d2b6'),
    fade('r', '#4fb6a8', '#2c8c84'),
    shade(middle, 216, 96),
    path('M166 44 L206 22 L214 40 L176 60 Z', WOOD),
    path('M200 12 l20 -8 q8 -2 10 6 l4 14 q2 8 -6 10 l-18 6 Z', '#ffd05a'),
    box(46, 96, 148, 116, 6, 'url(#w)'),
    path(`M42 104 Q44 28 ${middle} 26 Q196 28 198 104 Z`, 'url(#r)'),
    path('M62 88 Q68 52 98 42', line('#b6ece3', 7, 'stroke-opacity="0.7"')),
    box(32, 96, 176, 16, 8, '#ffe4a3'),
    disc(middle, 64, 26, '#fff7e8'),
    teeth.join(''),
    disc(middle, 64, 15, '#9a93a8'),
    disc(middle, 64, 6, '#fff7e8'),
    lit(56, 130, 36, 40),
    lit(148, 130, 36, 40),
    door(middle, 208, 44, 70),
    box(42, 196, 156, 18, 5, STONE),
    box(42, 196, 156, 7, 4, '#d2bfa2'),
    door(middle, 210, 44, 72),
  ].join('');
}

function cave(width: number): string {
  // Two openings, the inner one darker, give the cave its depth. Rock and openings all end at 192,
  // and the loose stones come last to break up that line. `width` moves only the shadow.
  return [
    fade('s', '#b9a58d', '#85725e'),
    shade(width / 2, 196, 134),
    path('M8 192 Q2 120 56 92 Q74 26 142 16 Q214 10 232 78 Q282 104 272 192 Z', 'url(#s)'),
    path('M56 92 Q86 78 104 94 M206 44 Q232 56 232 78', line('#d8c6ac', 6, 'stroke-opacity="0.7"')),
    path('M52 192 Q48 96 140 84 Q232 96 228 192 Z', '#4b392f'),
    path('M72 192 Q70 116 140 104 Q210 116 208 192 Z', '#33261f'),
    disc(26, 184, 18, '#9a866f'),
    disc(258, 186, 15, '#9a866f'),
    disc(46, 192, 10, '#b9a58d'),
  ].join('');
}

/**
 * Only sideways steps are multiplied by `way`, which mirrors the flag about its pole. From 34 the
 * cloth runs right to 85, and from 226 with -1 it runs left to 175. The deep band starts 18 lower
 * and is 18 shorter, so both end on the same lower edge.
 */
const pennant = (x: number, light: string, deep: string, way: 1 | -1) =>
  box(x - 3, 4, 6, 62, 2, '#7d5a3c') +
  path(`M${x + 3 * way} 8 q${24 * way} -8 ${48 * way} 2 v28 q${-24 * way} -10 ${-48 * way} -2 Z`, light) +
  path(`M${x + 3 * way} 26 q${24 * way} -8 ${48 * way} 2 v10 q${-24 * way} -10 ${-48 * way} -2 Z`, deep);

function gate(width: number): string {
  const middle = width / 2;
  // Battlements 18 wide stand 24 apart, so the last one ends flush with the wall at 66. They reach
  // 10 down into the wall, which leaves no seam.
  const tower = (x: number) =>
    [0, 24, 48].map((dx) => box(x + dx, 54, 18, 26, 3, '#eadfcb')).join('') +
    box(x, 70, 66, 134, 4, '#eadfcb') +
    box(x + 48, 70, 18, 134, 4, '#d3c2a6') +
    box(x + 28, 104, 6, 48, 3, DARK) +
    path(`M${x + 31} 84 q14 16 4 26 q-12 4 -14 -8 q4 -6 10 -18`, '#ff8a34') +
    path(`M${x + 31} 96 q7 8 1 13 q-8 1 -6 -7 z`, '#ffd964');
  // The poles end at 66, behind battlements that begin at 54, so the towers must follow the
  // pennants. The wall between the towers overlaps each of them by 4 and closes the joints.
  return [
    shade(middle, 206, 122),
    pennant(34, '#7fd0fb', '#3a9fe0', 1),
    pennant(226, '#ff9a86', '#e3513f', -1),
    tower(8),
    tower(186),
    box(70, 92, 120, 112, 4, '#dccbb0'),
    box(62, 82, 136, 16, 5, '#ffe4a3'),
    path('M82 204 V154 a48 48 0 0 1 96 0 V204 Z', '#7a6248'),
    path('M92 204 V158 a38 38 0 0 1 76 0 V204 Z', '#54402f'),
    disc(middle, 74, 36, '#fff'),
    disc(middle, 74, 32, '#f7b93a'),
  ].join('');
}

function laboratory(width: number): string {
  const middle = width / 2;
  // The green half disc has the radius of the glass, 19, and spans 81 to 119, so it fills exactly
  // the lower half. Its place is fixed, so it meets the glass only at a width of 200.
  return [
    fade('w', '#f6f0fb', '#dccdf0'),
    fade('r', '#b98ae8', '#7c4cc0'),
    shade(middle, 180, 78),
    box(42, 96, 116, 80, 6, 'url(#w)'),
    path(`M24 104 Q40 46 ${middle} 40 Q160 46 176 104 Z`, 'url(#r)'),
    path('M46 92 Q58 64 80 56', line('#e4cdfb', 6, 'stroke-opacity="0.7"')),
    box(92, 16, 16, 30, 3, '#bfe8f5'),
    box(88, 8, 24, 10, 4, '#8fc4d8'),
    disc(middle, 48, 19, '#d8f5fb'),
    path('M81 48 a19 19 0 0 0 38 0 Z', '#63d06a'),
    disc(94, 54, 3, '#d9ffd4'),
    disc(106, 58, 2.4, '#d9ffd4'),
    disc(72, 132, 15, '#8b5cd0'),
    disc(72, 132, 10, '#c9f58c'),
    door(124, 176, 34, 56, '#7c4cc0'),
  ].join('');
}

function board(): string {
  // The sheet is turned about a point near its own centre, so the angle tilts it without shifting
  // it. Lines and pin are in the same group and turn with it.
  const note = (x: number, y: number, angle: number, pin: string) =>
    `<g transform="rotate(${angle} ${x + 16} ${y + 18})">${box(x, y, 32, 38, 2, '#fffdf4')}${[10, 17, 24].map((dy) => box(x + 6, y + dy, 20, 3, 1, '#cdb894')).join('')}${disc(x + 16, y + 4, 4, pin)}</g>`;
  return [
    shade(60, 122, 48),
    box(16, 70, 10, 52, 3, DARK),
    box(94, 70, 10, 52, 3, DARK),
    box(8, 34, 104, 58, 5, WOOD),
    box(15, 41, 90, 44, 3, '#c98d58'),
    note(24, 44, -5, '#e3513f'),
    note(62, 43, 6, '#3a9fe0'),
    path('M60 2 L118 32 q2 8 -8 6 L60 16 L10 38 q-10 2 -8 -6 Z', '#e0704c'),
  ].join('');
}

function hearth(): string {
  // Odd stones lie 4 lower and are darker, and the radius runs through 10, 11 and 12 again and
  // again. The stone at 54 has index 2, so it lies at 38 with radius 12.
  const stones = [8, 30, 54, 82, 108, 132].map((x, i) =>
    disc(x, 38 + (i % 2) * 4, 10 + (i % 3), i % 2 ? '#a89a8a' : '#bdb0a0'),
  );
  return [
    shade(70, 44, 64),
    stones.join(''),
    path('M34 40 L104 18', line(DARK, 15)),
    path('M36 18 L106 40', line(WOOD, 15)),
    disc(105, 40, 5, '#e0b27e'),
  ].join('');
}

const smoke: Skin = () => disc(22, 24, 14, '#fff') + disc(13, 17, 10, '#fff') + disc(30, 14, 9, '#fff');

/** The houses of the guild's hall, and the things between them. */
export const guildThings = {
  guild_lodge: lodge,
  guild_workshop: workshop,
  guild_cave: cave,
  guild_gate: gate,
  guild_laboratory: laboratory,
  guild_board: board,
  guild_hearth: hearth,
  guild_smoke: smoke,
} satisfies Partial<Record<ThingName, Skin>> & Skins;
