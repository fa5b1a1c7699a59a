/** A boss guards the last stage of each chapter. */
export const STAGES_PER_CHAPTER = 10;

/** Chapters count from 1. */
export const chapterOf = (stage: number): number => Math.max(1, Math.ceil(stage / STAGES_PER_CHAPTER));

/** Landscapes of the adventure by the names of their scenes: one a chapter, then from the first again. */
const lands = ['meadow', 'lakeside', 'autumn', 'snow', 'beach', 'night'] as const;

type Land = (typeof lands)[number];

export const landOf = (stage: number): Land => lands[(chapterOf(stage) - 1) % lands.length];
