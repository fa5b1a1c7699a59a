/** Detail of `countDeed` for fights with the field boss that have reached a damage mark. */
export const MARK_REACHED = 1;
