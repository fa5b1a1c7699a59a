export const [CYCLES, FLOORS] = [3, 30];
/** Creeps of a floor, the boss first. */
export const TEAM = 5;
const FIRST_CREEP = 2_700_000;

/** Each floor is a fight of so many stages more, and each cycle begins higher. */
export const stageOf = (cycle: number, floor: number): number => 15 + 6 * floor + 90 * (cycle - 1);

export const creepOf = (cycle: number, floor: number, place: number): number =>
  FIRST_CREEP + 1000 * cycle + 10 * floor + place;

/** The creeps of a floor, with a 1 behind the boss. */
export const lineUp = (cycle: number, floor: number): (readonly [code: number, isBoss: 0 | 1])[] =>
  Array.from({ length: TEAM }, (_, i) => [creepOf(cycle, floor, i + 1), i ? 0 : 1]);
