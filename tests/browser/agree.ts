import { expect, vi } from 'vitest';
import { TIMEOUT } from './GameHost';

/** Waits until client and server hold the same data. Reads both anew each time, as either may still change. */
export const agree = (clientState: () => Promise<unknown>, serverState: () => unknown): Promise<void> =>
  vi.waitFor(async () => expect(await clientState()).toEqual(await serverState()), { timeout: TIMEOUT });
