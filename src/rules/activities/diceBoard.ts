import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

/** The same game on another way, with a code of its own. */
export const RING_DICE = 1343;

const laps = list(columns({ laps: whole }, { gifts }));
const cells = list(
  columns(
    { place: whole } /* on the way, from 1 */,
    { gifts },
    { building: text } /* its picture, or nothing */,
  ),
);
export type DiceCells = Read<typeof cells>;

/** A way that ends where it begins. Whoever has gone round it so often has something to claim. */
export const diceBoard = activityRule(
  columns(
    { cells },
    { price: gifts } /* of a throw */,
    any,
    { goals: laps },
    any,
    { pageSize: whole } /* laps on one page of the preview */,
    { picture: text } /* tells the way, too */,
  ),
  record({ id: whole /* place */, round: whole, targeted: list(whole) }),
  ({ goals }, { round, targeted }) =>
    goals
      .filter(({ laps }) => laps <= round && !targeted.includes(laps))
      .map(({ laps, gifts }) => [laps, gifts]),
);
