import { jsonText } from '../column/columns';

/** Who stands at one position of a formation: first the code of a creep. Empty: nobody. */
export const creepSlot = jsonText<readonly [creep: number, ...unknown[]]>();
