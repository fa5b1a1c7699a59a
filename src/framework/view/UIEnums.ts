/** The layers of the screen. `layerOrder` defines their stacking order. */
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

/** The layers from the bottom to the top, where the toasts are. */
export const layerOrder: readonly UILayerType[] = [
  // Visible only beside the scenes.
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

/** The layers of toasts and banners, which come by themselves and need no touches. */
export const toastLayers: readonly UILayerType[] = [UILayerType.PopTip, UILayerType.GM];

export enum UIEventType {
  /** [class name, layer]: a view has opened. */
  Open = 1,
  /** [class name]: its opening animation has ended; views without one raise it too, a frame later. */
  OpenAnimationDone = 2,
  /** [class name] */
  StartCloseAnimation = 3,
  /** [class name] */
  Close = 4,
  /** [class name]: its files couldn't be loaded. */
  OpenFailed = 6,
  /** [class name]: the slide between full-screen views has ended. */
  TweenPlayDone = 5,
}

/** Values of the events. */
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

/** Order in which waiting views of a group open. */
export enum MutuallyExclusiveViewOrder {
  Announcement = 1,
  ModuleOpenView = 2,
  HangupBattleOfflineRewardView = 3,
  HangupBattleResultView = 4,
  HangupSectionPassView = 5,
  ActView = 6,
}
