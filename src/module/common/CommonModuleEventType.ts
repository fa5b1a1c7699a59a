/** Events of `CommonModule`, with their arguments in brackets. */
export enum CommonModuleEventType {
  /** The reward screen has closed. */
  CloseCommonRewardView = 0,
  CloseLevelUpView = 1,
  MopUpDataCome = 2,
  DelayDoWhileComponentGoNext = 3,
  AchieveDataUpdate = 4,
  /** [the new main state] */
  SwitchMainViewSubView = 5,
  /** [current state, requested state]: sent before the switch, which may still be refused. */
  MainViewBtnClick = 6,
  /** [the tab] */
  BagViewSwitchTab = 7,
  /** [on, tip]: touches are swallowed while it is on. */
  BlockTouchEvent = 8,
  BeforeRestart = 9,
  RefreshCommonEntranceView = 10,
  /** A reward cell has drawn its data. */
  OndCommonRewardItemAdd = 11,
  /** Features may have opened. */
  UnlockTypeUpdate = 12,
  /** The player follows a way to get an item. */
  ItemAccessJump = 13,
  /** [the row's data] */
  OnClickBattleStatisticItem = 14,
}

export interface CommonEvents extends Record<WithoutArguments, []> {
  [CommonModuleEventType.SwitchMainViewSubView]: [state: number];
  [CommonModuleEventType.MainViewBtnClick]: [state: number, next: number];
  [CommonModuleEventType.BagViewSwitchTab]: [tab: number];
  [CommonModuleEventType.BlockTouchEvent]: [on: boolean, tip?: string];
  [CommonModuleEventType.OnClickBattleStatisticItem]: [data: unknown];
}

type WithoutArguments = Exclude<
  CommonModuleEventType,
  | CommonModuleEventType.SwitchMainViewSubView
  | CommonModuleEventType.MainViewBtnClick
  | CommonModuleEventType.BagViewSwitchTab
  | CommonModuleEventType.BlockTouchEvent
  | CommonModuleEventType.OnClickBattleStatisticItem
>;
