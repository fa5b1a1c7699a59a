/** The battle that is being fought, or how long there has been none. */
export class HangupBattleData {
  /** Empty: none. */
  uuid = '';
  /** Seconds of frames without a battle. */
  timeout = 0;
  /** When it came, by the running clock; 0: there is none. */
  startDt = 0;

  reset(): void {
    this.uuid = '';
    this.timeout = 0;
    this.startDt = 0;
  }
}
