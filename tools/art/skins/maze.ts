/*
 * Draws the cells of a maze, the stone gate to it, and a mine and a door. Cells follow the width
 * and height they are given, while the other pictures have fixed coordinates. The gate is put
 * together from an opening, steps and the stones of `arch`, whose numbers have to agree with one
 * another.
 */
import type { ThingName } from '#assets/standin/kit';
import { box, disc, fade, line, path } from '../svg';
import type { Skin, Skins } from './Skins';

const RIM = 'fill="#4b3d72" fill-opacity="0.88"';

/** A cell sunk into the ground. Its rim is a shadow, broader at the top. */
const sunk =
  (floor: string): Skin =>
  (width, height) =>
    box(0, 0, width, height, 20, RIM) + box(3, 5, width - 6, height - 8, 17, floor);

/** The cells of a maze: closed, open, with a danger or a treasure in it. */
export const tiles = {
  // The face ends 7 above the lower edge, where the dark slab under it stays visible and makes the
  // tile look raised.
  tile_hidden: (width, height) =>
    fade('a', '#a69de0', '#8279c4', '#958cd2') +
    box(0, 8, width, height - 8, 20, '#5b5099') +
    box(0, 0, width, height - 7, 20, 'url(#a)') +
    path(`M18 7 H${width - 18}`, line('#fff', 4, 'stroke-opacity="0.45"')),
  tile_open: sunk('#e9dfca'),
  tile_mine: sunk('#f3ad9b'),
  // The bright face is inset by 4 at the top and sides but by 7 at the bottom, for a thicker lower
  // edge.
  tile_gold: (width, height) =>
    fade('a', '#fff4cf', '#ffe08a') +
    box(0, 0, width, height, 20, '#f2a62a') +
    box(4, 4, width - 8, height - 11, 16, 'url(#a)'),
} satisfies Skins;

/** Stones of an arch, from the left foot over the top to the right one. */
function arch(): string {
  // Centre and radii fix the rest: the opening runs from 66 to 334 and the stones reach from 2 to
  // 398. The posts below and `gate` repeat these numbers as literals, so change them together.
  const [x, y, inner, outer] = [200, 205, 134, 198];
  const stone = (i: number) => (i % 2 ? '#cfc5ea' : '#b9aede');
  const edge = 'stroke="#6b5ea8" stroke-width="4" stroke-linejoin="round"';
  const STONES = 9;
  // `turn` runs from 0 at the left foot over the top to a half turn at the right foot, hence the
  // subtracted cosine.
  const corner = (radius: number, turn: number) =>
    `${(x - radius * Math.cos(turn)).toFixed(1)} ${(y - radius * Math.sin(turn)).toFixed(1)}`;
  const ring = Array.from({ length: STONES }, (_, i) => {
    // Each stone gets a ninth of the half circle less 4 percent at either end, which leaves the
    // joints. The first runs from 0.8 to 19.2 degrees.
    const [from, to] = [i + 0.04, i + 0.96].map((part) => (part * Math.PI) / STONES);
    // The outer arc sweeps one way and the inner one back the other way. With equal sweep flags
    // the inner edge would bulge to the wrong side.
    const d = `M${corner(inner, from)} L${corner(outer, from)} A${outer} ${outer} 0 0 1 ${corner(outer, to)} L${corner(inner, to)} A${inner} ${inner} 0 0 0 ${corner(inner, from)} Z`;
    return path(d, `fill="${stone(i)}" ${edge}`);
  });
  // Blocks 43 high follow every 47, which leaves joints of 4 down to 394.
  const posts = Array.from({ length: 4 }, (_, i) =>
    [2, 334].map((left) => box(left, 210 + i * 47, 64, 43, 8, `fill="${stone(i)}" ${edge}`)).join(''),
  );
  return ring.join('') + posts.join('');
}

/** An arch of stone with steps that lead down into the light. */
function gate(): string {
  // The radius shrinks with the inset around an unchanged centre, so the rim is equally broad at
  // the sides and around the top. The foot stays at 398.
  const hole = (inset: number) =>
    `M${66 + inset} 398 V205 A${134 - inset} ${134 - inset} 0 0 1 ${334 - inset} 205 V398 Z`;
  // Left edge, width and colour from the lowest step upwards. Each is 16 further in and 32
  // narrower, which keeps it centred on 200.
  const steps = [
    [66, 268, '#a3967d'],
    [82, 236, '#bda984'],
    [98, 204, '#d3bb86'],
    [114, 172, '#e8cd8a'],
    [130, 140, '#f6da90'],
  ] as const;
  return [
    fade('light', '#fff6d6', '#f8d877', '#fde9a8'),
    box(-8, 396, 416, 24, 12, '#7a6cba'),
    path(hole(0), '#3b2d6b'),
    path(hole(32), 'url(#light)'),
    steps.map(([left, width, color], i) => box(left, 376 - i * 25, width, 25, 0, color)).join(''),
    arch(),
  ].join('');
}

export const mazeThings = {
  maze_gate: gate,
  mine: () =>
    fade('a', '#8b82a0', '#4f4768') +
    path('M50 22 C54 10 62 8 66 14', line('#a58a5e', 5)) +
    path('M67 2 L70 10 L78 9 L73 16 L78 23 L70 21 L66 28 L63 20 L55 20 L61 14 L57 7 L65 9 Z', '#ffb23e') +
    box(38, 17, 18, 13, 4, '#6a6182') +
    disc(36, 48, 28, 'url(#a)') +
    disc(26, 38, 8, 'fill="#fff" fill-opacity="0.35"'),
  door: () =>
    fade('a', '#fffbe6', '#ffd76a') +
    path('M5 77 V36 C5 14 20 2 40 2 S75 14 75 36 V77 Z', '#6b5ea8') +
    path('M9 73 V36 C9 17 22 6 40 6 S71 17 71 36 V73 Z', '#b9aede') +
    path('M18 77 V37 C18 23 27 15 40 15 S62 23 62 37 V77 Z', '#3b2d6b') +
    path('M24 77 V38 C24 27 31 21 40 21 S56 27 56 38 V77 Z', 'url(#a)') +
    box(18, 69, 44, 8, 0, '#a3967d') +
    box(22, 62, 36, 7, 0, '#c9b078') +
    box(26, 56, 28, 6, 0, '#e8cd8a'),
} satisfies Partial<Record<ThingName, Skin>>;
