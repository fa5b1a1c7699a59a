/** Size of a page of the testers' console, below its tabs. */
export const PAGE_SIZE = [608, 904] as const;
