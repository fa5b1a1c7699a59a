import { reportFault } from './faults';

/** Writes to the console. Plain lines can be switched off; warnings and errors are always written. */
export const LogMgr = {
  /** Whether plain lines are written. */
  enabled: true,

  log(...values: unknown[]): void {
    if (LogMgr.enabled) console.log(...values);
  },

  logWarning(...values: unknown[]): void {
    console.warn(...values);
  },

  /** Also passes an error among the values to the fault reporter, so that caught errors are reported too. */
  logError(...values: unknown[]): void {
    console.error(...values);
    const error = values.find((value) => value instanceof Error);
    if (error) reportFault(error, values.filter((value) => typeof value !== 'object').join(' '));
  },
};
