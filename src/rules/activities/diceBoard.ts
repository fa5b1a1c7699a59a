import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

/** Code of a second activity with the same game on another track. */
export const RING_DICE = 1343;

const laps = list(columns({ laps: whole }, { gifts }));
const cells = list(
  columns(
    { place: whole } /* on the track, from 1 */,
    { gifts },
    { building: text } /* its picture, or empty */,
  ),
);
export type DiceCells = Read<typeof cells>;

/** A dice game on a closed track, with rewards for numbers of laps. */
export const diceBoard = activityRule(
  columns(
    { cells },
    { price: gifts } /* of a throw */,
    any,
    { goals: laps },
    any,
    { pageSize: whole } /* laps on one page of the preview */,
    { picture: text } /* screens know the track by it */,
  ),
  record({ id: whole /* place */, round: whole, targeted: list(whole) }),
  ({ goals }, { round, targeted }) =>
    goals
      .filter(({ laps }) => laps <= round && !targeted.includes(laps))
      .map(({ laps, gifts }) => [laps, gifts]),
);
