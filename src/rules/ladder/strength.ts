/** The stage of the adventure that matches level 1, and the factor by which it grows over a number of levels. */
const [FIRST_STAGE, STAGE_GROWTH, GROWTH_LEVELS] = [80, 3.75, 29];
/** Share by which an opponent's strength may differ from that of the level. */
export const STAGE_SPREAD = 0.05;

/** The stage of the adventure whose fights are as hard as those of a level. */
export const ladderStage = (level: number): number =>
  FIRST_STAGE * STAGE_GROWTH ** ((level - 1) / GROWTH_LEVELS);

/** The level that suits a player who has reached this stage; below 1: too weak for any. */
export const ladderLevel = (stage: number): number =>
  Math.round(1 + (GROWTH_LEVELS * Math.log(stage / FIRST_STAGE)) / Math.log(STAGE_GROWTH));
