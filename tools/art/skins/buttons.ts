/*
 * Builds the pictures of buttons, tabs, tiles, cells and tags as strings of SVG shapes. Small
 * factories take the colours and measures and return a `Skin`, which draws only when it is called
 * with a size. The strings are joined in paint order, so a shadow or edge has to come before the
 * face that partly covers it. A skin that paints with `url(#a)` also defines that gradient itself,
 * so two such strings placed in one SVG document would share the id `a`.
 */
import { box, disc, fade, line, path } from '../svg';
import { buttons as colors, qualities } from './colors';
import type { Skin, Skins } from './Skins';

/** A soft white edge along the top that follows the corners. */
const lit = (width: number, height: number, radius: number, paint: string, light = 0.5) =>
  box(0, 0, width, height, radius, paint) +
  box(0, 0, width, height, radius, `fill="#fff" fill-opacity="${light}"`) +
  box(0, 3, width, height - 3, radius, paint);

/**
 * Face and edge have the same height, but the edge starts `lip` lower, so just that strip shows
 * below the face. With height 80 and lip 6 the face covers 0 to 74 and the edge shows from 74 to
 * 80.
 */
const button =
  (color: string, radius: number, lip: number): Skin =>
  (width, height) => {
    // The table accepts any string as a key, so the compiler does not catch a misspelt colour.
    // Destructuring the missing entry would throw, and only once the skin is drawn.
    const [light, deep, edge] = colors[color];
    return (
      fade('a', light, deep) +
      box(0, lip, width, height - lip, radius, edge) +
      lit(width, height - lip, radius, 'url(#a)')
    );
  };

const big = (color: string) => button(color, 26, 6);
const small = (color: string) => button(color, 20, 4);

/** A tile with a white edge that throws a short shadow. */
const tile =
  (light: string, deep: string, radius: number, edge = 4): Skin =>
  (width, height) =>
    fade('a', light, deep) +
    box(0, 4, width, height - 4, radius, 'fill="#5a3b23" fill-opacity="0.3"') +
    box(0, 0, width, height - 4, radius, '#fff') +
    box(edge, edge, width - 2 * edge, height - 4 - 2 * edge, radius - edge, 'url(#a)');

/**
 * Unlike `button`, this looks its colours up while the module loads, so a quality outside the
 * table throws on import.
 */
const cell = (quality: number): Skin => {
  const [light, deep] = qualities[quality];
  // Quality 0 is falsy and gets a cream edge instead of a white one. The inner height loses 4 for
  // the shadow and 4 for each edge, 12 in all.
  return (width, height) =>
    fade('a', light, deep) +
    box(0, 4, width, height - 4, 22, 'fill="#5a3b23" fill-opacity="0.22"') +
    box(0, 0, width, height - 4, 22, quality ? '#fff' : '#fff8e9') +
    box(4, 4, width - 8, height - 12, 18, 'url(#a)');
};

const tag = (quality: number): Skin => {
  const [light, deep] = qualities[quality];
  return (width, height) => fade('a', light, deep) + box(0, 0, width, height, 12, 'url(#a)');
};

/**
 * The shadow has the full radius but sits 4 lower, so the picture must be at least 4 higher than
 * wide: at width 80 the shadow ends at 84.
 */
const round =
  (light: string, deep: string): Skin =>
  (width) => {
    const half = width / 2;
    return (
      fade('a', light, deep) +
      disc(half, half + 4, half, 'fill="#5a3b23" fill-opacity="0.3"') +
      disc(half, half, half, '#fff') +
      disc(half, half, half - 5, 'url(#a)')
    );
  };

export const buttons = {
  btn_gold: big('gold'),
  btn_blue: big('blue'),
  btn_coral: big('coral'),
  btn_green: big('green'),
  btn_purple: big('purple'),
  btn_grey: big('grey'),
  btn_gold_small: small('gold'),
  btn_blue_small: small('blue'),
  btn_coral_small: small('coral'),
  btn_green_small: small('green'),
  btn_purple_small: small('purple'),
  btn_grey_small: small('grey'),
  btn_brown_small: small('brown'),
  tab_on: tile('#ffd964', '#f9a825', 22),
  // Leaves the lowest 4 units empty, where `tab_on` has its shadow, so both faces end at the same
  // height.
  tab_off: (width, height) => box(0, 0, width, height - 4, 22, '#f3deb6'),
  close: (width) => {
    const half = width / 2;
    // A fixed length, so the cross keeps its size when the button grows. At width 60 it runs from
    // 20 20 to 40 40, jumps up to 40 20 and ends at 20 40.
    const arm = 10;
    return (
      fade('a', '#ff9a86', '#e3513f') +
      disc(half, half, half, '#fff') +
      disc(half, half, half - 5, 'url(#a)') +
      path(
        `M${half - arm} ${half - arm} l${2 * arm} ${2 * arm} m0 ${-2 * arm} l${-2 * arm} ${2 * arm}`,
        line('#fff', 5),
      )
    );
  },
  round: round('#fffaf0', '#fde2b8'),
  round_gold: round('#ffd964', '#f9a825'),
  // After `h14` the pen is at the right end, so `m-7 -7` brings it back to the middle and up for
  // the vertical stroke.
  plus: (width) => {
    const half = width / 2;
    return (
      fade('a', '#a5e36a', '#4caf50') +
      disc(half, half, half, '#fff') +
      disc(half, half, half - 3, 'url(#a)') +
      path(`M${half - 7} ${half} h14 m-7 -7 v14`, line('#fff', 4))
    );
  },
  entry: tile('#fffaf0', '#fde2b8', 24),
  menu_on: tile('#ffd964', '#f9a825', 30, 5),
  cell_0: cell(0),
  cell_1: cell(1),
  cell_2: cell(2),
  cell_3: cell(3),
  cell_4: cell(4),
  cell_5: cell(5),
  cell_6: cell(6),
  cell_7: cell(7),
  cell_8: cell(8),
  tag_1: tag(1),
  tag_2: tag(2),
  tag_3: tag(3),
  tag_4: tag(4),
  tag_5: tag(5),
  tag_6: tag(6),
  tag_7: tag(7),
  tag_8: tag(8),
} satisfies Skins;
