/** Seconds in which a mine flies from its cell to a hero. */
export const MINE_FLIGHT_TIME = 0.4;
