/*
 * Draws the wide heads of activity pages, a string of bunting, gift packets and a card as SVG
 * strings. `title` turns a `Mood` into a landscape: sky first, then the shapes in the air, then
 * two ridges, all clipped to the panel's outline. Places in the landscape are fixed units, while
 * sky and outline follow the requested size.
 */
import { cloud, ridge } from '../scenes/land';
import { box, disc, fade, oval, path } from '../svg';
import type { Skin, Skins } from './Skins';

/**
 * `air` is ready SVG that goes in between sky and hills, so the hills hide whatever hangs too low.
 */
interface Mood {
  readonly sky: readonly [upper: string, lower: string];
  readonly hills: readonly [far: string, near: string];
  /** Shapes in the sky. */
  readonly air: string;
}

/** The head of an activity's page, with the same round upper corners as the panel. */
const title =
  ({ sky, hills, air }: Mood): Skin =>
  (width, height) => {
    // Only the upper corners are rounded, by 30; the lower edge stays straight.
    const shape = `M0 ${height} V30 Q0 0 30 0 H${width - 30} Q${width} 0 ${width} 30 V${height} Z`;
    // The far points lie at 20, 160, 300 and so on, the near ones at -30, 110, 250, so no two
    // share an x and the ridges do not run in step.
    const far = [100, 84, 104, 88, 108].map((y, i) => [i * 140 + 20, y + 14] as const);
    const near = [132, 142, 124, 138, 126].map((y, i) => [i * 140 - 30, y + 8] as const);
    // The first entry opens the clipped group and the last one closes it, so new shapes belong
    // between them.
    return [
      `<clipPath id="c">${path(shape, '#000')}</clipPath><g clip-path="url(#c)">`,
      fade('a', sky[0], sky[1]),
      box(0, 0, width, height, 0, 'url(#a)'),
      air,
      ridge(far, 700, height, hills[0]),
      ridge(near, 700, height, hills[1]),
      '</g>',
    ].join('');
  };

const clouds = (color: string) =>
  cloud(330, 84, 0.55, color, 0.75) + cloud(450, 44, 0.5, color, 0.6) + cloud(150, 40, 0.5, color, 0.5);

/**
 * The cord hangs from the picture's upper edge and is `y - 18` long, so `y` must be above 18. At
 * 50 the cord measures 32.
 */
function lantern(x: number, y: number): string {
  return [
    box(x - 1, 0, 2, y - 18, 0, '#33295c'),
    disc(x, y, 34, 'fill="#ffb35c" fill-opacity="0.2"'),
    oval(x, y, 17, 14, '#f0643c'),
    oval(x, y, 7, 14, '#ff9157'),
    box(x - 8, y - 17, 16, 5, 2, '#ffd166'),
    box(x - 8, y + 12, 16, 5, 2, '#ffd166'),
  ].join('');
}

/**
 * Serves as stars in `title_night` and as confetti in `title_sweet`, so moving a place changes
 * both.
 */
const stars = [
  [60, 96],
  [120, 60],
  [214, 90],
  [300, 112],
  [372, 66],
  [430, 100],
  [500, 52],
  [560, 110],
  [620, 76],
];
const confetti = ['#ffd166', '#7fd0fb', '#ff9a86', '#b18cf0', '#8fd05a'];

const flags = ['#ff9a86', '#ffd964', '#7fd0fb', '#a8e06a', '#d3a4f7'];

/**
 * The flap's colour also lies below the face and shows as a strip of 6 along the bottom. The seam
 * repeats the flap's curve, so both must change together; its lowest point is 76, halfway between
 * 44 and the control point at 108.
 */
const packet =
  (face: readonly [string, string], flap: string, seam: string): Skin =>
  (width, height) =>
    [
      fade('a', face[0], face[1]),
      box(0, 6, width, height - 6, 18, flap),
      box(0, 0, width, height - 6, 18, 'url(#a)'),
      path(`M0 44 Q${width / 2} 108 ${width} 44 V18 Q${width} 0 ${width - 18} 0 H18 Q0 0 0 18 Z`, flap),
      path(`M0 44 Q${width / 2} 108 ${width} 44`, `fill="none" stroke="${seam}" stroke-width="4"`),
    ].join('');

/** Festive pictures for the pages of activities. */
export const events = {
  title_day: title({ sky: ['#7fcdf5', '#d5f1fb'], hills: ['#b5e08a', '#8fcf66'], air: clouds('#ffffff') }),
  title_dusk: title({
    sky: ['#ffa877', '#ffe0a6'],
    hills: ['#f3b768', '#dd9a4c'],
    air: disc(330, 110, 46, 'fill="#fff1bf" fill-opacity="0.75"') + clouds('#fff4e2'),
  }),
  title_night: title({
    sky: ['#43439c', '#7f74cf'],
    hills: ['#6a5cb5', '#51459a'],
    air:
      stars.map(([x, y], i) => disc(x, y, i % 3 ? 1.6 : 2.6, '#ffffff')).join('') +
      [250, 340, 450, 520].map((x, i) => lantern(x, 50 + (i % 2) * 22)).join(''),
  }),
  title_sweet: title({
    sky: ['#cfa9f7', '#fbdcf3'],
    hills: ['#f9bcd9', '#f29cc4'],
    air: stars.map(([x, y], i) => box(x, y, 9, 5, 2, confetti[i % confetti.length])).join(''),
  }),
  bunting: (width) => {
    const step = width / 16;
    // The remainder by pi keeps the sine from going negative, so the rope sags four times instead
    // of swinging up and down. At width 640 it hangs at 8 for x 0, at 22 for x 80 and at 8 again
    // for x 160.
    const line = (x: number) => 8 + 14 * Math.sin((Math.PI * ((x / width) * 4)) % Math.PI);
    return [
      path(
        `M0 8 ${Array.from({ length: 65 }, (_, i) => `L${(i * width) / 64} ${line((i * width) / 64).toFixed(1)}`).join(' ')}`,
        'fill="none" stroke="#ffffff" stroke-width="4"',
      ),
      ...Array.from({ length: 16 }, (_, i) => {
        // A gap of 6 on both sides needs a step above 12, so a width above 192. At width 640 the
        // first flag spans 6 to 34.
        const [left, right] = [i * step + 6, (i + 1) * step - 6];
        const foot = line((left + right) / 2) + 34;
        return path(
          `M${left} ${line(left)} L${right} ${line(right)} L${(left + right) / 2} ${foot} Z`,
          `fill="${flags[i % flags.length]}" stroke="#ffffff" stroke-width="2" stroke-linejoin="round"`,
        );
      }),
    ].join('');
  },
  packet: packet(['#f4574c', '#d8352f'], '#c82c28', '#ffd36b'),
  packet_open: packet(['#f8e6c4', '#efd5a4'], '#e6c58b', '#d9b27a'),
  card_violet: (width, height) =>
    fade('a', '#eadffd', '#dccbfa') +
    box(0, 0, width, height, 22, '#b18cf0') +
    box(3, 3, width - 6, height - 6, 19, 'url(#a)'),
} satisfies Skins;
