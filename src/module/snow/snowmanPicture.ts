/** Highest level with a picture of its own. */
const MAX_PICTURE_LEVEL = 9;

export const snowmanPicture = (level: number): string =>
  `thing/snowman_${Math.min(level, MAX_PICTURE_LEVEL)}`;
