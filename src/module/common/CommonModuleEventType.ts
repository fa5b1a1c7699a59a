/** What the in-game shell tells. */
export enum CommonModuleEventType {
  /** The reward screen has closed: whoever showed rewards may go on. */
  CloseCommonRewardView = 0,
  CloseLevelUpView = 1,
  MopUpDataCome = 2,
  DelayDoWhileComponentGoNext = 3,
  AchieveDataUpdate = 4,
  /** [the new main state] */
  SwitchMainViewSubView = 5,
  /** [the present state, the one that is asked for]: before it is decided. */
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

/** What they carry. */
export interface CommonEvents extends Record<Bare, []> {
  [CommonModuleEventType.SwitchMainViewSubView]: [state: number];
  [CommonModuleEventType.MainViewBtnClick]: [state: number, next: number];
  [CommonModuleEventType.BagViewSwitchTab]: [tab: number];
  [CommonModuleEventType.BlockTouchEvent]: [on: boolean, tip?: string];
  [CommonModuleEventType.OnClickBattleStatisticItem]: [data: unknown];
}

type Bare = Exclude<
  CommonModuleEventType,
  | CommonModuleEventType.SwitchMainViewSubView
  | CommonModuleEventType.MainViewBtnClick
  | CommonModuleEventType.BagViewSwitchTab
  | CommonModuleEventType.BlockTouchEvent
  | CommonModuleEventType.OnClickBattleStatisticItem
>;
