/** Each day brings so many free tries, and they are used first. Those that were paid for (`more`) stay until they are used. */
type Tries<Used extends string> = Record<Used | 'more', number>;

/** `used` names the count of the free ones that are gone. */
export const triesLeft = <Used extends string>(state: Tries<Used>, used: Used, free: number): number =>
  Math.max(0, free - state[used]) + state.more;

export function useTries<Used extends string>(state: Tries<Used>, used: Used, free: number, num = 1): void {
  const freeOnes = Math.min(num, Math.max(0, free - state[used]));
  state[used] += freeOnes;
  state.more -= num - freeOnes;
}
