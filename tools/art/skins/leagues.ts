/*
 * Draws the emblems of the leagues, each a shield with a beast on it, and feathers or a crown for
 * some. `emblem` takes the traits of a league and returns its skin, which stacks feathers, shield
 * and beast in that order. All coordinates belong to a picture 200 wide whose middle is at 100;
 * the size passed to a skin is ignored.
 */
import type { IconName } from '#assets/standin/icons';
import type { ThingName } from '#assets/standin/kit';
import { icon } from '../icons';
import { fade, path } from '../svg';
import type { Skin } from './Skins';

const EDGE = 'stroke="#fff" stroke-width="6" stroke-linejoin="round"';

/** A shield whose sides lie `inset` further in. */
const shield = (inset: number) => {
  // Half the width, measured from the middle at 100: an inset of 0 spans 28 to 172, and one of 18
  // spans 46 to 154.
  const half = 72 - inset;
  const [left, right, top] = [100 - half, 100 + half, 34 + inset];
  // Tip and foot move in faster than the sides, as the outline slants there. An inset of 18 takes
  // the tip from 12 to 31.8 and the foot from 192 to 168.6.
  const [tip, foot, low] = [12 + inset * 1.1, 192 - inset * 1.3, 106 - inset / 3];
  return `M100 ${tip} C${100 + half * 0.28} ${top - 7} ${100 + half * 0.6} ${top} ${right} ${top} V${low} C${right} ${low + half * 0.62} ${100 + half * 0.52} ${foot - half * 0.25} 100 ${foot} C${100 - half * 0.52} ${foot - half * 0.25} ${left} ${low + half * 0.62} ${left} ${low} V${top} C${100 - half * 0.6} ${top} ${100 - half * 0.28} ${top - 7} 100 ${tip} Z`;
};

/** One feather at each side, from behind the shield outwards and up. */
const feather = (y: number, reach: number, paint: string) => {
  const tip = 28 - reach;
  const d = `M40 ${y + 24} C${tip + 8} ${y + 22} ${tip - 4} ${y - 2} ${tip + 1} ${y - 16} C${tip + 14} ${y - 20} 34 ${y - 10} 40 ${y} Z`;
  const leftFeather = path(d, `fill="${paint}" stroke="#fff" stroke-width="5" stroke-linejoin="round"`);
  // The matrix turns x into 200 - x, so the right feather mirrors the left one about the middle of
  // the shield.
  return `${leftFeather}<g transform="matrix(-1 0 0 1 200 0)">${leftFeather}</g>`;
};

interface League {
  readonly beast: IconName;
  readonly colors: readonly [light: string, middle: string, deep: string];
  readonly feathers?: number;
  readonly isCrowned?: boolean;
}

/** The shield of a league with its beast: the higher, the more feathers at its sides. */
const emblem =
  ({ beast, colors: [light, middle, deep], feathers = 0, isCrowned }: League): Skin =>
  () => {
    // The list runs from the lowest feather to the highest and is cut from the front, so 1 keeps
    // only the top one. `feathers` must stay within 0 to 3: 4 would slice from -1 and leave a
    // single feather.
    const wings = [feather(118, 24, deep), feather(90, 19, light), feather(64, 13, deep)].slice(3 - feathers);
    const body =
      wings.join('') +
      path(shield(0), `fill="url(#a)" ${EDGE}`) +
      path(shield(18), 'fill="#fff" fill-opacity="0.3"') +
      icon(beast, 56, 55, 88);
    const crown =
      path('M58 36 L52 4 L80 20 L100 0 L120 20 L148 4 L142 36 Z', `fill="#ffd23f" ${EDGE}`) +
      path('M60 30 H140 L142 36 H58 Z', '#f0a81f');
    const shades = fade('a', light, deep, middle);
    // Shrinking makes room for the crown. The middle stays put, as 14 + 0.86 × 100 is 100 again,
    // while the tip of the shield sinks from 12 to about 36, where the crown ends.
    return isCrowned
      ? `${shades}<g transform="translate(14 26) scale(0.86)">${body}</g>${crown}`
      : shades + body;
  };

/** From bronze up to the kings. */
export const leagues = {
  league_1: emblem({ beast: 'hatching-chick', colors: ['#f6cfa4', '#dd9f68', '#a9652f'] }),
  league_2: emblem({ beast: 'rabbit-face', colors: ['#f6f9fc', '#d2dbe5', '#98a6b6'] }),
  league_3: emblem({ beast: 'fox', colors: ['#fff0a6', '#ffd35c', '#eda31c'], feathers: 1 }),
  league_4: emblem({ beast: 'wolf', colors: ['#c8f5ea', '#86dccb', '#35ac98'], feathers: 1 }),
  league_5: emblem({ beast: 'tiger-face', colors: ['#c6ecff', '#86c4f8', '#3c86dd'], feathers: 2 }),
  league_6: emblem({ beast: 'lion', colors: ['#e6ccff', '#b98cf0', '#8148cf'], feathers: 2 }),
  league_7: emblem({
    beast: 'dragon-face',
    colors: ['#ffc9c0', '#f58d82', '#d93a33'],
    feathers: 3,
    isCrowned: true,
  }),
} satisfies Partial<Record<ThingName, Skin>>;
