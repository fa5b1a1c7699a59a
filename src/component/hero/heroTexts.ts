/** What stands behind a hero's name: "+3" in the third section. */
export const sectionSuffix = (section = 0): string => (section > 0 ? `+${section}` : '');

const LEVELS_PER_STAR = 6;

/** How many stars a transform level has turned blue. */
export const transformStars = (transformLevel = 0): number => Math.floor(transformLevel / LEVELS_PER_STAR);
