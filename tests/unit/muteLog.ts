import { vi } from 'vitest';
import { LogMgr } from '#runtime/LogMgr';

/** Nobody reads what a test makes the game tell. Faults that were caught are told all the same, and fail it. */
export function muteLog(): void {
  for (const kind of ['log', 'logWarning'] as const) vi.spyOn(LogMgr, kind).mockReturnValue();
  vi.spyOn(LogMgr, 'logError').mockImplementation((...values) => {
    if (values.some((value) => value instanceof Error)) console.error(...values);
  });
}
