/** The fights of a level are those of this stage of the adventure, more or less. */
const [FIRST, GROWTH, LEVELS] = [80, 3.75, 29];
export const STAGE_SPREAD = 0.05;

export const ladderStage = (level: number): number => FIRST * GROWTH ** ((level - 1) / LEVELS);

/** The level whose fights are a match for whoever has come to this stage; below 1: he is still too weak for any. */
export const ladderLevel = (stage: number): number =>
  Math.round(1 + (LEVELS * Math.log(stage / FIRST)) / Math.log(GROWTH));
