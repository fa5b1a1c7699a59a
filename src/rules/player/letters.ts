/** Maximum number of characters in a letter to another player. */
export const LONGEST_LETTER = 100;
