import { vi } from 'vitest';
import { LogMgr } from '#runtime/LogMgr';

/** Silences the game's log during a test. Caught errors still reach `console.error`, which fails the test. */
export function muteLog(): void {
  for (const kind of ['log', 'logWarning'] as const) vi.spyOn(LogMgr, kind).mockReturnValue();
  vi.spyOn(LogMgr, 'logError').mockImplementation((...values) => {
    if (values.some((value) => value instanceof Error)) console.error(...values);
  });
}
