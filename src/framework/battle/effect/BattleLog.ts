import { LogMgr } from '#runtime/LogMgr';

/** What a battle has to complain about. */
export const BattleLog = {
  logError(source: string, text: string, ...values: unknown[]): void {
    LogMgr.logError(`[${source}] ${text}`, ...values);
  },
};
