import { tellError } from './faults';

/** Console lines. Plain ones can be switched off; warnings and errors always come through. */
export const LogMgr = {
  /** Whether plain lines are written. */
  enabled: true,

  log(...values: unknown[]): void {
    if (LogMgr.enabled) console.log(...values);
  },

  logWarning(...values: unknown[]): void {
    console.warn(...values);
  },

  /** An error among the values is told to whoever reports faults: nothing that is caught goes unheard. */
  logError(...values: unknown[]): void {
    console.error(...values);
    const error = values.find((value) => value instanceof Error);
    if (error) tellError(error, values.filter((value) => typeof value !== 'object').join(' '));
  },
};
