/** Names or codes of activities that run regardless of the calendar. "all" stands for each. */
export const turnedOn = new Set<string>();
