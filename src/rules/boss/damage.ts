/** Typical damage to an endless boss in one fight, for a player who has just passed this stage of the adventure. */
export const damageAt = (stage: number): number => 14_000 * Math.exp(stage / 44);
