export enum DailyFortressEventType {
  /** Tries and stages as the server has told them. */
  CTimesUpdate = 1,
  StageLUpdate = 2,
  /** A new day has other dreams. */
  NewDayInfoUpdate = 3,
}

export interface DailyFortressEvents {
  [DailyFortressEventType.CTimesUpdate]: [left: number];
  [DailyFortressEventType.StageLUpdate]: [];
  [DailyFortressEventType.NewDayInfoUpdate]: [];
}
