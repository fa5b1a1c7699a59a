/** Against a boss without end: who has just passed a stage of the adventure does about so much in one fight. */
export const damageAt = (stage: number): number => 14_000 * Math.exp(stage / 44);
