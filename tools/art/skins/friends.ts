/*
 * Draws treat cans, closed and open, along with an empty place, a pet bed and a shelf. `sides`
 * builds the body that both kinds of can share, and `closed` and `open` add what belongs above it.
 * The constants for the left and right edge fix the cans' coordinates, so lids, rims and bodies
 * line up without being passed the size.
 */
import type { IconName } from '#assets/standin/icons';
import type { ThingName } from '#assets/standin/kit';
import { icon } from '../icons';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Pair } from './colors';
import type { Skin } from './Skins';

const [STEEL, STEEL_DEEP, STEEL_EDGE] = ['#e8edf3', '#b3bdc9', '#8b97a6'];
const LEFT = 12;
const RIGHT = 126;
/**
 * Halfway between `LEFT` and `RIGHT`, but written out: if either edge moves, this has to follow,
 * while `RADIUS` adapts by itself.
 */
const MIDDLE = 69;
const RADIUS = (RIGHT - LEFT) / 2;

/** A round part of a can, such as its lid. */
const round = (y: number, rx: number, ry: number, paint: string) => oval(MIDDLE, y, rx, ry, paint);

/** The front of a cylinder between two heights. */
const drum = (top: number, bottom: number, paint: string) =>
  path(`M${LEFT} ${top} V${bottom} A${RADIUS} 13 0 0 0 ${RIGHT} ${bottom} V${top} Z`, paint);

/** Sides, label and sign of a can. */
const sides = (top: number, bottom: number, [light, deep]: Pair, sign: IconName) =>
  fade('a', light, deep) +
  round(bottom + 9, 60, 10, 'fill="#3b2412" fill-opacity="0.2"') +
  drum(top, bottom, STEEL_DEEP) +
  drum(top + 6, bottom - 9, 'url(#a)') +
  path(`M22 ${top + 20} V${bottom - 10}`, line('#fff', 6, 'stroke-opacity="0.4"')) +
  path(`M118 ${top + 20} V${bottom - 8}`, line('#3b2412', 5, 'stroke-opacity="0.12"')) +
  disc(MIDDLE, (top + bottom) / 2 + 10, 27, '#fffaf0') +
  icon(sign, MIDDLE - 18, (top + bottom) / 2 - 8, 36);

/**
 * The body has to come first, because the lid's ovals cover its flat upper edge. The lid sits 3
 * above the rim, which shows as its thickness. For the heights 26 and 136 the label's centre is at
 * 91, and the sign starts at 73 with a size of 36, so both share that centre.
 */
const closed =
  (colors: Pair, sign: IconName): Skin =>
  () =>
    sides(26, 136, colors, sign) +
    round(26, RADIUS, 17, STEEL_DEEP) +
    round(23, RADIUS, 17, STEEL) +
    round(23, 46, 12, STEEL_DEEP) +
    round(24, 45, 11, '#cbd4de') +
    oval(60, 22, 12, 6, line(STEEL_EDGE, 5)) +
    path('M72 23 H88', line(STEEL_EDGE, 7));

/** An open can: its lid stands up, and treats look out. */
const open =
  (colors: Pair, sign: IconName): Skin =>
  () =>
    `<g transform="rotate(18 112 34)">${oval(112, 30, 15, 30, STEEL_DEEP)}${oval(110, 30, 13, 27, STEEL)}</g>` +
    sides(64, 140, colors, sign) +
    round(64, RADIUS, 17, STEEL) +
    round(65, 50, 13, '#4a2d18') +
    icon('coin', 74, 22, 40) +
    icon('gem-stone', 20, 30, 36) +
    icon('wrapped-gift', 42, 8, 50) +
    icon('coin', 34, 46, 24) +
    // The front of the rim covers the treats' lower ends.
    path(`M${LEFT + 2} 66 A${RADIUS - 2} 16 0 0 0 ${RIGHT - 2} 66`, line(STEEL, 6));

/**
 * Entries are spread into `closed` and `open`, so colours must come before the sign. The first
 * entry belongs to `can_1`, and the order decides which can gets which look.
 */
const kinds: readonly (readonly [Pair, IconName])[] = [
  [['#c6ec8f', '#6fb53a'], 'fish'],
  [['#cf9dfb', '#8f55d8'], 'strawberry'],
  [['#ff8f82', '#d9473a'], 'meat-on-bone'],
  [['#ffd27a', '#ee8a1f'], 'honey-pot'],
  [['#ffe98a', '#b5851c'], 'crown'],
];

/** An empty place for a can. */
const empty: Skin = () =>
  `<g opacity="0.55">${drum(26, 136, '#cfd8df')}${round(26, RADIUS, 17, '#e3e9ee')}${round(24, 45, 11, '#d3dce3')}` +
  `${path('M50 22 H86', line('#bcc7d0', 6))}</g>`;

/** An empty pet bed, for a can without a guard. */
const bed: Skin = () =>
  oval(130, 92, 126, 22, 'fill="#3b2412" fill-opacity="0.14"') +
  fade('a', '#ff9a86', '#dd5245') +
  oval(130, 62, 120, 46, 'url(#a)') +
  oval(130, 52, 94, 28, '#8c2f27') +
  oval(130, 58, 90, 24, '#fff3dd') +
  path('M14 74 A118 40 0 0 0 246 74', line('#ffc1b3', 5, 'stroke-opacity="0.7"')) +
  icon('zzz', 108, 10, 48);

/** A shelf for three cans. */
const board: Skin = (width) =>
  [26, width - 44]
    .map((x) => path(`M${x} 18 H${x + 18} V40 A12 12 0 0 1 ${x + 6} 50`, line('#9a5f30', 9)))
    .join('') +
  box(0, 4, width, 22, 9, '#8a5227') +
  box(0, 0, width, 20, 9, '#c98a50') +
  path(`M14 7 H${width * 0.4} M${width * 0.5} 12 H${width - 20}`, line('#e0a66c', 3));

/**
 * A can and its open form take the same entry of `kinds`, so they keep the same colours and sign.
 * Only `can_board` follows the requested width: its brackets start at 26 and at `width - 44` and
 * are 18 wide, which leaves 26 free on both sides. The other skins here have fixed coordinates.
 */
export const friendThings = {
  can_1: closed(...kinds[0]),
  can_2: closed(...kinds[1]),
  can_3: closed(...kinds[2]),
  can_4: closed(...kinds[3]),
  can_5: closed(...kinds[4]),
  can_1_open: open(...kinds[0]),
  can_2_open: open(...kinds[1]),
  can_3_open: open(...kinds[2]),
  can_4_open: open(...kinds[3]),
  can_5_open: open(...kinds[4]),
  can_empty: empty,
  can_bed: bed,
  can_board: board,
} satisfies Partial<Record<ThingName, Skin>>;
