/** Height of the pages of an artifact's training, below the tabs. */
export const PAGE_HEIGHT = 920;
/** Height of the stage at the top of each page. */
export const STAGE_HEIGHT = 176;
