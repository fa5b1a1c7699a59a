import { seedOf } from '#rules/fight/index';

/** Random number from 0 to below 1, with the words as its seed: the same words give the same number. */
export function luckOf(...words: readonly (string | number)[]): number {
  let bits = seedOf(words.join(' '));
  bits = Math.imul(bits ^ (bits >>> 16), 0x85ebca6b);
  bits = Math.imul(bits ^ (bits >>> 13), 0xc2b2ae35);
  return ((bits ^ (bits >>> 16)) >>> 0) / 2 ** 32;
}
