/** Text colours of values that a step changes, and of those that it leaves as they are. */
export const [CHANGED_COLOR, UNCHANGED_COLOR] = ['#5a3b23', '#a98459'];
