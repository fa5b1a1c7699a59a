import { seedOf } from '#rules/fight/index';

/** Chance that comes out the same each time for the same words: from 0 up to, but not including, 1. */
export function luckOf(...words: readonly (string | number)[]): number {
  let bits = seedOf(words.join(' '));
  bits = Math.imul(bits ^ (bits >>> 16), 0x85ebca6b);
  bits = Math.imul(bits ^ (bits >>> 13), 0xc2b2ae35);
  return ((bits ^ (bits >>> 16)) >>> 0) / 2 ** 32;
}
