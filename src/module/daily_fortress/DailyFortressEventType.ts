export enum DailyFortressEventType {
  /** The number of tries has been updated. */
  CTimesUpdate = 1,
  /** The passed stages have been updated. */
  StageLUpdate = 2,
  /** A new day has begun, on which other chapters are open. */
  NewDayInfoUpdate = 3,
}

export interface DailyFortressEvents {
  [DailyFortressEventType.CTimesUpdate]: [left: number];
  [DailyFortressEventType.StageLUpdate]: [];
  [DailyFortressEventType.NewDayInfoUpdate]: [];
}
