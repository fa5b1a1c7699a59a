/** Of values that change, and of those that stay as they are. */
export const [INK, QUIET] = ['#5a3b23', '#a98459'];
