/** The layers of the screen. Their stacking order stands in `layerOrder`. */
export enum UILayerType {
  /** Nearly all screens and panels. */
  View = 0,
  /** Main screens that slide beside one another. */
  FullScreen = 1,
  Tooltip = 2,
  PopTip = 3,
  /** The main view. */
  Menu = 4,
  Post = 5,
  Story = 6,
  /** Side pictures of wide screens; lets touches through. */
  SideCover = 7,
  Loading = 8,
  Guide = 9,
  ExtGame = 10,
  Battle = 11,
  GM = 12,
}

/** From the bottom to the top. Toasts stand above all of them. */
export const layerOrder: readonly UILayerType[] = [
  // Shows only where no scene does.
  UILayerType.SideCover,
  UILayerType.FullScreen,
  UILayerType.Battle,
  UILayerType.Menu,
  UILayerType.View,
  UILayerType.ExtGame,
  UILayerType.Tooltip,
  UILayerType.PopTip,
  UILayerType.Story,
  UILayerType.Guide,
  UILayerType.Loading,
  UILayerType.Post,
  UILayerType.GM,
];

export enum UIEventType {
  /** [class name, layer]: a view has opened. */
  Open = 1,
  /** [class name]: its opening animation has ended; views without one raise it too, a frame later. */
  OpenAnimationDone = 2,
  /** [class name] */
  StartCloseAnimation = 3,
  /** [class name] */
  Close = 4,
  /** [class name]: its files never came. */
  OpenFailed = 6,
  /** [class name]: the slide between full-screen views has ended. */
  TweenPlayDone = 5,
}

/** What they carry. */
export interface UIEvents {
  [UIEventType.Open]: [name: string, layer: UILayerType];
  [UIEventType.OpenAnimationDone]: [name: string];
  [UIEventType.StartCloseAnimation]: [name: string];
  [UIEventType.Close]: [name: string];
  [UIEventType.TweenPlayDone]: [name: string];
  [UIEventType.OpenFailed]: [name: string];
}

/** Views of one group are never shown together. */
export enum ExclusiveGroup {
  Group1 = 1,
}

/** Who comes first among the views of a group that wait. */
export enum MutuallyExclusiveViewOrder {
  Announcement = 1,
  ModuleOpenView = 2,
  HangupBattleOfflineRewardView = 3,
  HangupBattleResultView = 4,
  HangupSectionPassView = 5,
  ActView = 6,
}
