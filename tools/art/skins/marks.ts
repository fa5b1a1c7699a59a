/*
 * Draws the small marks of the interface: frames, bars, stars, switches, boxes and arrows. Makers
 * such as `bar` or `litStar` take colours or a direction and return a skin, so variants share one
 * shape and differ only in what was passed in. Edges usually come from painting a shape twice,
 * first wide or dark, then narrower or inset on top, so the order of the parts matters.
 */
import { icon } from '../icons';
import { box, disc, fade, line, path } from '../svg';
import type { Pair } from './colors';
import type { Skin, Skins } from './Skins';

/** Outline of a star in the centre of its picture, which it fills at `size` 1. */
const starShape = (width: number, size: number) => {
  const half = width / 2;
  const corners = Array.from({ length: 10 }, (_, i) => {
    // Even corners are the points and odd ones the notches. At a width of 40 and `size` 1 they lie
    // 16.4 and 8.8 from the centre.
    const reach = half * size * (i % 2 ? 0.44 : 0.82);
    // Steps of 36 degrees, starting at minus a quarter turn, which is straight up because y grows
    // downwards.
    const turn = (i / 5 - 0.5) * Math.PI;
    // A star with five points reaches further up than down from its centre; the added 1 makes up
    // for part of that.
    return `${(half + reach * Math.cos(turn)).toFixed(2)} ${(half + 1 + reach * Math.sin(turn)).toFixed(2)}`;
  });
  return `M${corners.join('L')}Z`;
};
/**
 * Puts the colour in place of the first `none` in the attributes from `line`, so that a shape is
 * filled and edged in one colour. `replace` does nothing when there is no match, so this depends
 * on how `line` writes its result.
 */
const filled = (color: string, edge: number) => line(color, edge).replace('none', color);

/**
 * Strokes lie half outside their outline, so 6 under 3 leaves an edge of 1.5 in view.
 */
const star =
  (fill: string, edge: string): Skin =>
  (width) =>
    path(starShape(width, 1.05), line(edge, 6)) + path(starShape(width, 1.05), filled(fill, 3));

/** A star whose edges stand out on any ground. Stars of the higher tiers carry a small star. */
const litStar =
  (fill: string, isHigh = false): Skin =>
  (width) =>
    path(starShape(width, 1), line('#5a3320', 7)) +
    path(starShape(width, 1), filled(isHigh ? fill : '#fff', 2)) +
    path(starShape(width, isHigh ? 0.44 : 0.79), filled(isHigh ? '#fff' : fill, isHigh ? 1 : 2));

/**
 * A stroke 6 wide on an outline inset by 3 fills just the outermost 6, so nothing is cut off at
 * the border of the picture.
 */
const frame =
  ([light, deep]: Pair): Skin =>
  (width, height) =>
    fade('a', light, deep) +
    box(3, 3, width - 6, height - 6, 25, 'fill="none" stroke="url(#a)" stroke-width="6"') +
    box(
      6,
      6,
      width - 12,
      height - 12,
      22,
      'fill="none" stroke="#fff" stroke-opacity="0.55" stroke-width="2"',
    );

/** The filled part of a bar, as high as the empty bar below it. */
const bar =
  ([light, deep]: Pair): Skin =>
  (width, height) =>
    fade('a', light, deep) +
    box(3, 3, width - 6, height - 6, height / 2 - 3, 'url(#a)') +
    path(`M11 7 H${width - 11}`, line('#fff', 2, 'stroke-opacity="0.5"'));

/**
 * `x` and `y` aren't the corner of the tick: it starts `size` to the left of them, then goes down
 * and up. For 22, 25 and 10 it runs from 12, 25 by 19.5, 32.5 to 32.5, 18.5.
 */
const tick = (x: number, y: number, size: number, color: string, width: number) =>
  path(`M${x - size} ${y} l${size * 0.75} ${size * 0.75} l${size * 1.3} ${-size * 1.4}`, line(color, width));

/**
 * Only the track, with the same shape in both states; `knob` is a picture of its own.
 */
const switched =
  (on: boolean): Skin =>
  (width, height) =>
    fade('a', on ? '#7cc94a' : '#c9b08a', on ? '#a5e36a' : '#ddc8a4') +
    box(0, 0, width, height, height / 2, '#fff') +
    box(4, 4, width - 8, height - 8, height / 2 - 4, 'url(#a)');

const chevron =
  (direction: 1 | -1): Skin =>
  (width, height) => {
    const [x, y] = [width / 2, height / 2];
    // Sideways steps alone carry `direction`, which mirrors the shape. Its point lies 8 beyond the
    // middle and its ends 7 behind it.
    const shape = `M${x - 7 * direction} ${y - 15} l${15 * direction} 15 l${-15 * direction} 15`;
    return path(shape, line('#3f87ad', 13, 'stroke-opacity="0.55"')) + path(shape, line('#fff', 8));
  };

const gain =
  (direction: 1 | -1, color: string): Skin =>
  (width) => {
    const half = width / 2;
    // Flips heights about the middle, so one outline serves both arrows: -11 lies above the middle
    // for 1 and below it for -1.
    const up = (n: number) => half + n * direction;
    const shape = `M${half} ${up(-11)} L${half + 10} ${up(0)} H${half + 4} V${up(10)} H${half - 4} V${up(0)} H${half - 10} Z`;
    return path(
      shape,
      `fill="${color}" stroke="#fff" stroke-width="3" stroke-linejoin="round" paint-order="stroke"`,
    );
  };

export const marks = {
  head_frame: frame(['#ffffff', '#f4e3c3']),
  head_frame_blue: frame(['#a9e0ff', '#3f9fdc']),
  head_frame_gold: frame(['#fff0a6', '#f0a91f']),
  // The inset of 3 is the same as in `bar`, so a filled bar laid over this one leaves the dark
  // edge in view.
  bar_back: (width, height) =>
    box(0, 0, width, height, height / 2, '#4a3524') +
    box(3, 3, width - 6, height - 6, height / 2 - 3, '#84705a'),
  bar_green: bar(['#9be265', '#66c23c']),
  bar_gold: bar(['#ffdc6b', '#f7a927']),
  bar_red: bar(['#ff8f80', '#e9503f']),
  bar_blue: bar(['#8ad6ff', '#3f9fdc']),
  dot: (width) =>
    disc(width / 2, width / 2, width / 2, '#fff') + disc(width / 2, width / 2, width / 2 - 3, '#ff4d4f'),
  star_on: litStar('#ffbf0f'),
  star_off: star('#e8d3ab', '#d3b98a'),
  star_blue: litStar('#2f9df0'),
  star_purple: litStar('#b060ff'),
  star_orange: litStar('#ff8c1a'),
  star_red: litStar('#f0303a'),
  star_high: litStar('#ffbf0f', true),
  star_high_purple: litStar('#b060ff', true),
  star_high_orange: litStar('#ff8c1a', true),
  star_high_red: litStar('#f0303a', true),
  star_dark: star('#8c7a66', '#5a4a3a'),
  check_on: (width, height) =>
    box(0, 0, width, height, 14, '#3f9a35') +
    box(3, 3, width - 6, height - 6, 11, '#74c94c') +
    tick(22, 25, 10, '#fff', 6),
  check_off: (width, height) =>
    box(0, 0, width, height, 14, '#cfae79') + box(3, 3, width - 6, height - 6, 11, '#fffaf0'),
  radio_on: (width) => disc(width / 2, width / 2, width / 2, '#cfae79') + disc(width / 2, width / 2, width / 2 - 3, '#fffaf0') + disc(width / 2, width / 2, 11, '#f9a825'), // biome-ignore format: three rings
  radio_off: (width) =>
    disc(width / 2, width / 2, width / 2, '#cfae79') + disc(width / 2, width / 2, width / 2 - 3, '#fffaf0'),
  switch_on: switched(true),
  switch_off: switched(false),
  // The shadow is larger and sits 2 lower than the knob, and it ends exactly at the lower border
  // of the picture.
  knob: (width) =>
    fade('a', '#fff', '#fbe6c4') +
    disc(width / 2, width / 2 + 1, width / 2 - 1, 'fill="#5a3b23" fill-opacity="0.35"') +
    disc(width / 2, width / 2 - 1, width / 2 - 2, 'url(#a)'),
  // The top box starts 5 from the upper edge but ends 2 from the lower one, which leaves a strip
  // of the middle tone above it like an inner shadow.
  input: (width, height) =>
    box(0, 0, width, height, 20, '#d9b27a') +
    box(2, 2, width - 4, height - 4, 18, '#f1dfc0') +
    box(2, 5, width - 4, height - 7, 17, '#fffdf8'),
  arrow_left: chevron(-1),
  arrow_right: chevron(1),
  arrow_up: gain(1, '#4ea32a'),
  arrow_down: gain(-1, '#e04a4a'),
  // The wider white stroke has to come first; it then shows 2.5 on each side of the brown one.
  // `tick` below works the same way.
  arrow_next: (width, height) =>
    path(`M6 ${height / 2} H${width - 12} m-9 -10 l10 10 l-10 10`, line('#fff', 11)) +
    path(`M6 ${height / 2} H${width - 12} m-9 -10 l10 10 l-10 10`, line('#c58b45', 6)),
  tick: () => tick(23, 28, 14, '#fff', 16) + tick(23, 28, 14, '#55b233', 9),
  lock: (width) => icon('locked', 0, 0, width),
} satisfies Skins;
