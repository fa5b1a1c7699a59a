export const [CYCLES, FLOORS] = [3, 30];
/** Number of opponents on a floor, the boss first. */
const TEAM_SIZE = 5;
const FIRST_CREEP_CODE = 2_700_000;

/** The adventure stage whose opponents are as strong as those of the floor. */
export const stageOf = (cycle: number, floor: number): number => 15 + 6 * floor + 90 * (cycle - 1);

export const creepOf = (cycle: number, floor: number, place: number): number =>
  FIRST_CREEP_CODE + 1000 * cycle + 10 * floor + place;

/** Opponents of a floor. The first is the boss. */
export const lineUp = (cycle: number, floor: number): (readonly [code: number, isBoss: 0 | 1])[] =>
  Array.from({ length: TEAM_SIZE }, (_, i) => [creepOf(cycle, floor, i + 1), i ? 0 : 1]);
