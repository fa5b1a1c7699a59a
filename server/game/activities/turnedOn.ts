/** Activities that run whatever the calendar says, by their names or codes. "all" stands for each. */
export const turnedOn = new Set<string>();
