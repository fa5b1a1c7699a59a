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

/** Grounds of the entrance window. */
export enum ActEntranceBgColor {
  DeepBrown = 0,
  LightBrown = 1,
  Purple = 2,
}

/** What a claim or an operation asks; `jsonArgs` is in a form of each activity's own. */
export interface ActivityArgs {
  code?: number;
  jsonArgs?: string;
  /** Whatever the sender wants to find beside the reply. */
  [extra: string]: unknown;
}

/** What a claim or an operation has brought. The stores hold it by the time anybody hears of it. */
export type ActivityReply = Pick<GetCommonRewardR_Activity_S2C, 'clientReward' | 'clientCost'> &
  Partial<Pick<GetCommonRewardR_Activity_S2C, 'info'>>;

/** What there is for the player while a page plays something. */
export interface Meanwhile {
  /** Takes touches all the same. */
  readonly free?: Node;
  /** Is told to whoever touches anything else. */
  readonly tip?: string;
}

export interface ActivityEvents {
  /** One activity was announced, or has changed. */
  [ActivityModuleEventType.INFO_UPDATE]: [code: number];
  [ActivityModuleEventType.INFOS_UPDATE]: [];
  [ActivityModuleEventType.DATA_UPDATE]: [code: number, before: unknown];
  /** Whoever asked knows its reply by the first record. One that comes too late has none. */
  [ActivityModuleEventType.ON_OPE_CB]: [asked: readonly ActivityArgs[], reply: ActivityReply];
  /** Gifts that something has triggered wait to be shown. */
  [ActivityModuleEventType.SHOW_TRIGGER_GIFT]: [];
  /** A page wants another ground behind it. */
  [ActivityModuleEventType.CHANGE_ENTR_BG_COLOR]: [color: ActEntranceBgColor];
  /** The entrance window reads its list again. */
  [ActivityModuleEventType.UPDATE_ENTR_VIEW]: [];
  /** A page plays something: the entrance window, or only its strip, takes no touches meanwhile. */
  [ActivityModuleEventType.BLOCkVIEW]: [isOn: boolean, meanwhile?: Meanwhile];
  [ActivityModuleEventType.BLOCkVIEW_LIST]: [isOn: boolean];
  /** All data of a new day are there. */
  [ActivityModuleEventType.NEW_DAY]: [];
}
