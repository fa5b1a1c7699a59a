/** Converts seconds to minutes with two decimals at most: 100 seconds are 1.67 minutes. */
export const minutesOf = (seconds: number): number => Math.round((seconds / 60) * 100) / 100;
