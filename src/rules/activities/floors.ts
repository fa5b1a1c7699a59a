import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const floors = list(
  columns({ floor: whole }, any, { creeps: text } /* with a 1 behind each boss */, { gifts }),
);
export type Floors = Read<typeof floors>;

/** A tower of floors, one fight each. Each cycle has floors of its own. */
export const floorChallenge = activityRule(
  columns(any, { cycles: list(columns({ cycle: whole }, { floors })) }),
  /** The floor to fight for, from 1, and the cycle, of which the first may go without a word. */
  record({ currentId: whole, curCycle: whole }),
);

type Part = {
  readonly config: Read<typeof floorChallenge.config>;
  readonly data: Read<typeof floorChallenge.data>;
};

/** Those of the player's cycle. */
export const floorsNow = ({ config: { cycles }, data: { curCycle } }: Part): Floors | undefined =>
  cycles.findLast(({ cycle }) => cycle === (curCycle || 1))?.floors;
