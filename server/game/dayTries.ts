/** Counts of a day's free tries, which are used first, and of bought ones (`more`), which don't expire. */
type Tries<Used extends string> = Record<Used | 'more', number>;

/** Number of tries left. `used` is the member that counts the free tries used; `free` is their number per day. */
export const triesLeft = <Used extends string>(state: Tries<Used>, used: Used, free: number): number =>
  Math.max(0, free - state[used]) + state.more;

export function useTries<Used extends string>(state: Tries<Used>, used: Used, free: number, num = 1): void {
  const freeOnes = Math.min(num, Math.max(0, free - state[used]));
  state[used] += freeOnes;
  state.more -= num - freeOnes;
}
