/** Colours of texts: `quiet` is secondary, `gain` an increase, `lack` a shortage, `paper` is for dark grounds. */
export const ink = '#5a3b23';
export const quiet = '#a98459';
export const gain = '#4ea32a';
export const lack = '#e04a4a';
export const paper = '#ffffff';
export const gold = '#ffe14d';
/** Outline of texts on pictures. */
export const edge = '#3a2616';

/** Type sizes. */
export const type = { small: 20, normal: 24, large: 28, heading: 32, title: 36, moment: 60 } as const;
