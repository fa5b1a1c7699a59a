import { jsonText } from '../column/columns';

/** The enemy at one position of a formation: its code, and 1 if it is a boss. Empty: a free position. */
export const creepSlot = jsonText<readonly [creep: number, isBoss?: number]>();
