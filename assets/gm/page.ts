/** What the console's tabs leave of it. */
export const PAGE = [608, 904] as const;
