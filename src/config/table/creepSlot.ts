import { jsonText } from '../column/columns';

/** Who stands at one position of a formation: the code of a creep, and 1 if it is a boss. Empty: nobody. */
export const creepSlot = jsonText<readonly [creep: number, isBoss?: number]>();
