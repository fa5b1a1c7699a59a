import { activityRule } from './activityRule';
import { any, gifts, list, type Read, record, row, text, whole } from './reading';

/** The same game on another way, with a code of its own. */
export const RING_DICE = 1343;

const laps = list(row(whole /* laps */, gifts));
const cells = list(
  row(whole /* place on the way, from 1 */, gifts, text /* what it looks like, if it is a building */),
);
export type DiceCells = Read<typeof cells>;

/** A way that ends where it begins. Whoever has gone round it so often has something to claim. */
export const diceBoard = activityRule(
  row(
    cells,
    gifts /* what a throw costs */,
    any,
    laps,
    any,
    whole /* laps on one page of the preview */,
    text /* picture and way */,
  ),
  record({ id: whole /* place */, round: whole, targeted: list(whole) }),
  ([, , , goals], { round, targeted }) => goals.filter(([at]) => at <= round && !targeted.includes(at)),
);
