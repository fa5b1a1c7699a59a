/*
 * Makes drawings for board games as functions from a width and height to an SVG string. Factories
 * take the colours first and return such a function, and a wrapper can add a frame to a finished
 * one. Several of them name their gradient a, so each result belongs in an SVG document of its
 * own.
 */
import type { ThingName } from '#assets/standin/kit';
import { box, disc, fade, line, path } from '../svg';
import type { Skin, Skins } from './Skins';

/** A slab to stand on, seen from above at a slant. */
const place =
  ([light, deep]: readonly [string, string], [left, right]: readonly [string, string]): Skin =>
  (width, height) => {
    // The last 12 of the height are the slab's thickness. At 200 by 112 the top face is a diamond
    // 100 high with its side corners at 50, and the two side faces hang 12 below it.
    const [half, edge] = [width / 2, height - 12];
    const top = edge / 2;
    return [
      fade('a', light, deep),
      path(`M0 ${top} L${half} ${edge} V${height} L0 ${top + 12} Z`, left),
      path(`M${width} ${top} L${half} ${edge} V${height} L${width} ${top + 12} Z`, right),
      path(`M${half} 0 L${width} ${top} L${half} ${edge} L0 ${top} Z`, 'url(#a)'),
      path(
        `M${half} 9 L${width - 16} ${top} L${half} ${edge - 9} L16 ${top} Z`,
        line('#fffdf4', 3, 'stroke-opacity="0.8"'),
      ),
    ].join('');
  };

/**
 * Three boxes on top of each other: the foot shows 6 below the rim, and the rim shows 4 around the
 * face.
 */
const card =
  ([light, deep]: readonly [string, string], foot: string, rim: string): Skin =>
  (width, height) =>
    [
      fade('a', light, deep),
      box(0, 4, width, height - 4, 16, foot),
      box(0, 0, width, height - 6, 16, rim),
      box(4, 4, width - 8, height - 14, 13, 'url(#a)'),
    ].join('');

/** Adds the frame of a card's back. */
const framed =
  (skin: Skin): Skin =>
  (width, height) =>
    skin(width, height) +
    box(10, 10, width - 20, height - 26, 9, line('#ffffff', 2.5, 'stroke-opacity="0.45"'));

export const boards = {
  card_back_red: framed(card(['#f98a98', '#e35a70'], '#8c2438', '#ffffff')),
  card_back_green: framed(card(['#9ad67c', '#56a352'], '#2c6a32', '#ffffff')),
  card_front: card(['#fffaf0', '#fdf0d6'], '#c9a067', '#ffffff'),
} satisfies Skins;

/** A race track around a lawn, which leaves room for texts. */
const track: Skin = (width, height) => {
  // Keeps the same margin on all four sides: 47 in a width of 400 leaves 306.
  const inset = (by: number, radius: number, paint: string) =>
    box(by, by, width - 2 * by, height - 2 * by, radius, paint);
  // The innermost lawn takes 198 from the width and 203 from the height, so the track must be
  // larger than that.
  return [
    box(0, 6, width, height - 6, 58, '#7f8aa0'),
    box(0, 0, width, height - 8, 58, '#aab3c6'),
    box(6, 6, width - 12, height - 20, 52, '#c3cadb'),
    inset(47, 22, line('#ffffff', 6, 'stroke-dasharray="22 17"')),
    inset(91, 26, '#7f8aa0'),
    box(91, 96, width - 182, height - 187, 26, '#8bcf74'),
    box(99, 104, width - 198, height - 203, 20, '#b6e896'),
  ].join('');
};

/** A racing car from above. It points up. */
const car: Skin = (width, height) => {
  // The body mirrors around this line. Nose, helmet and cockpit keep fixed distances from the top,
  // so extra height only lengthens the tail.
  const middle = width / 2;
  const wheel = (x: number, y: number, size: number) => box(x, y, 12, size, 5, '#3b3f4c');
  return [
    fade('a', '#ff7a6b', '#e0372f'),
    wheel(2, 14, 22) +
      wheel(width - 14, 14, 22) +
      wheel(0, height - 36, 26) +
      wheel(width - 12, height - 36, 26),
    box(8, 4, width - 16, 9, 4, '#b92a25'),
    box(6, height - 12, width - 12, 11, 4, '#b92a25'),
    path(
      `M${middle} 2 C${middle + 8} 2 ${middle + 8} 22 ${middle + 10} 36 L${middle + 18} 52 V${height - 10} H${middle - 18} V52 L${middle - 10} 36 C${middle - 8} 22 ${middle - 8} 2 ${middle} 2 Z`,
      'fill="url(#a)" stroke="#ffffff" stroke-width="3" stroke-linejoin="round"',
    ),
    box(middle - 3, 14, 6, 22, 3, '#ffffff'),
    disc(middle, 60, 11, '#ffffff'),
    disc(middle, 60, 8, '#ffc93c'),
    box(middle - 9, 78, 18, 12, 4, '#8f1f1d'),
  ].join('');
};

/**
 * Kept apart from boards because these keys are checked against ThingName.
 */
export const boardThings = {
  place_path: place(['#fff6df', '#fbe6bd'], ['#dcb27a', '#c39560']),
  place_start: place(['#fff0a0', '#ffd75e'], ['#e8a92f', '#cc8a1c']),
  race_track: track,
  race_car: car,
} satisfies Partial<Record<ThingName, Skin>>;
