/** Height of the trainer's pages, below its tabs, and of the stage that they all begin with. */
export const PAGE_HEIGHT = 920;
export const STAGE_HEIGHT = 176;
