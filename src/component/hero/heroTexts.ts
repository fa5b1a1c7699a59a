/** Suffix of a hero's name: "+3" in the third section. */
export const sectionSuffix = (section = 0): string => (section > 0 ? `+${section}` : '');
