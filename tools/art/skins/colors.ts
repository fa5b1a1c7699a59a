/** Light and deep shade of one colour. */
export type Pair = readonly [light: string, deep: string];

/**
 * The shadows in `buttons.ts` spell this same brown out, so a change here does not reach them.
 */
export const ink = '#5a3b23';
export const cream = '#fff7e8';
export const rim = '#d9b27a';

/**
 * The third shade paints the strip below a button's face. The order within an entry matters,
 * because `button` unpacks it by position.
 */
export const buttons: Record<string, readonly [light: string, deep: string, lip: string]> = {
  gold: ['#ffd964', '#f9a825', '#cf7f14'],
  blue: ['#7fd0fb', '#3a9fe0', '#2878b0'],
  coral: ['#ff9a86', '#e3513f', '#b13427'],
  green: ['#b4e873', '#63b944', '#45882c'],
  purple: ['#d3aaff', '#955ddd', '#6c3dab'],
  grey: ['#dfe2e6', '#a9b0b9', '#7f868f'],
  brown: ['#b98a5d', '#8a5c35', '#643f20'],
};

/** Shades by quality, from 1 to 8; 0 is an empty place. */
export const qualities: readonly Pair[] = [
  ['#f3e3c3', '#e7d0a4'],
  ['#e9edf2', '#b9c2cd'],
  ['#c6ec8f', '#7fbf3f'],
  ['#a9e0ff', '#3f9fdc'],
  ['#dfbcff', '#9a5fe0'],
  ['#ffd3a0', '#ef8a2c'],
  ['#ffb3ad', '#e04a4a'],
  ['#fff0a6', '#f0b91f'],
  ['#e6cf8e', '#8a6b2e'],
];
