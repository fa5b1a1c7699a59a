import { expect, vi } from 'vitest';
import { TIMEOUT } from './GameHost';

/**
 * Waits until client and server hold the same data, and returns the client's. Reads both anew each time, as either may
 * still change.
 */
export const agree = <T>(clientState: () => Promise<T>, serverState: () => unknown): Promise<T> =>
  vi.waitFor(
    async () => {
      const state = await clientState();
      expect(state).toEqual(await serverState());
      return state;
    },
    { timeout: TIMEOUT },
  );
