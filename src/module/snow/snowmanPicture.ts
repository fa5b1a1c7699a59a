const HIGHEST = 9;

export const snowmanPicture = (level: number): string => `thing/snowman_${Math.min(level, HIGHEST)}`;
