import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const floors = list(columns({ floor: whole }, any, { creeps: text } /* a 1 follows each boss */, { gifts }));
type Floors = Read<typeof floors>;

/** A tower with one fight on each floor. Each cycle has floors of its own. */
export const floorChallenge = activityRule(
  columns(any, { cycles: list(columns({ cycle: whole }, { floors })) }),
  /** The floor to fight for, from 1, and the cycle, where 0 also means the first. */
  record({ currentId: whole, curCycle: whole }),
);

type Part = {
  readonly config: Read<typeof floorChallenge.config>;
  readonly data: Read<typeof floorChallenge.data>;
};

/** The floors of the player's cycle. */
export const floorsNow = ({ config: { cycles }, data: { curCycle } }: Part): Floors | undefined =>
  cycles.findLast(({ cycle }) => cycle === (curCycle || 1))?.floors;
