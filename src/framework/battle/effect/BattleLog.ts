import { LogMgr } from '#runtime/LogMgr';

/** Logs errors of battles with their source. */
export const BattleLog = {
  logError(source: string, text: string, ...values: unknown[]): void {
    LogMgr.logError(`[${source}] ${text}`, ...values);
  },
};
