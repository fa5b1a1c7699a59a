/** Seconds that a mine is in the air before it strikes a hero. */
export const FLIGHT = 0.4;
