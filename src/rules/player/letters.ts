/** Characters of the longest letter that a player may write to another one. */
export const LONGEST_LETTER = 100;
