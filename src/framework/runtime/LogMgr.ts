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

  logError(...values: unknown[]): void {
    console.error(...values);
  },
};
