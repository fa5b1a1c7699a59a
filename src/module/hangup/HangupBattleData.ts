/** The current battle, or the time without one. */
export class HangupBattleData {
  /** Id of the battle; empty without a battle. */
  uuid = '';
  /** Seconds without a battle, counted by frames. */
  timeout = 0;
  /** `TimeMgr.timestamp` at which the battle arrived; 0 without a battle. */
  startDt = 0;

  reset(): void {
    this.uuid = '';
    this.timeout = 0;
    this.startDt = 0;
  }
}
