import type { Node } from '#engine/scene/Node';
import type { GetCommonRewardR_Activity_S2C } from '#proxy/proto/ActivityProto';

export enum ActivityModuleEventType {
  INFO_UPDATE = 0,
  INFOS_UPDATE = 1,
  DATA_UPDATE = 2,
  ON_OPE_CB = 3,
  SHOW_TRIGGER_GIFT = 4,
  CHANGE_ENTR_BG_COLOR = 5,
  UPDATE_ENTR_VIEW = 6,
  BLOCkVIEW = 7,
  BLOCkVIEW_LIST = 8,
  NEW_DAY = 9,
}

/** Background colours of the entrance window. */
export enum ActEntranceBgColor {
  DeepBrown = 0,
  LightBrown = 1,
  Purple = 2,
}

/** Arguments of a claim or an operation. Each activity defines its own `jsonArgs`. */
export interface ActivityArgs {
  code?: number;
  jsonArgs?: string;
  /** Further values that the sender gets back with the reply. */
  [extra: string]: unknown;
}

/** Gains and costs of a claim or an operation. The stores are updated before listeners get it. */
export type ActivityReply = Pick<GetCommonRewardR_Activity_S2C, 'clientReward' | 'clientCost'> &
  Partial<Pick<GetCommonRewardR_Activity_S2C, 'info'>>;

/** What the player can do while a page plays an animation and blocks the window's touches. */
export interface Meanwhile {
  /** Still takes touches. */
  readonly free?: Node;
  /** Message that shows when the player touches anything else. */
  readonly tip?: string;
}

export interface ActivityEvents {
  /** One activity was announced, or has changed. */
  [ActivityModuleEventType.INFO_UPDATE]: [code: number];
  [ActivityModuleEventType.INFOS_UPDATE]: [];
  [ActivityModuleEventType.DATA_UPDATE]: [code: number, before: unknown];
  /** `asked` are the request's arguments, by which a screen recognises its reply. Late replies come without them. */
  [ActivityModuleEventType.ON_OPE_CB]: [asked: readonly ActivityArgs[], reply: ActivityReply];
  /** Gifts that a new hero or level has triggered wait to be shown. */
  [ActivityModuleEventType.SHOW_TRIGGER_GIFT]: [];
  /** A page asks for another background colour. */
  [ActivityModuleEventType.CHANGE_ENTR_BG_COLOR]: [color: ActEntranceBgColor];
  /** The entrance window rebuilds its list of activities. */
  [ActivityModuleEventType.UPDATE_ENTR_VIEW]: [];
  /** A page plays an animation: the entrance window, or only its strip of icons, takes no touches meanwhile. */
  [ActivityModuleEventType.BLOCkVIEW]: [isOn: boolean, meanwhile?: Meanwhile];
  [ActivityModuleEventType.BLOCkVIEW_LIST]: [isOn: boolean];
  /** All activities have loaded anew, as on a new day or after a reconnect. Those that have ended are gone. */
  [ActivityModuleEventType.NEW_DAY]: [];
}
