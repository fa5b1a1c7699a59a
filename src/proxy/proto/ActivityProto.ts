import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

export * from './activity/EActivityType';
export * from './activity/kinds';

/** `EActivityType_Activity_Enum`, or the code of one of its editions. */
const activity = { code: optional(1, 'uint32') };

/** The announcement of an activity. */
const announcement = {
  ...activity,
  /** The activity that this is an edition of; 0: none. */
  typeCode: optional(2, 'uint32'),
  /** Beginning and end, in server seconds. */
  startDt: optional(3, 'uint64'),
  endDt: optional(4, 'uint64'),
  /** JSON, in a form of each activity's own. */
  config: optional(5, 'string'),
  content: optional(6, 'string'),
  /** Name of the purchases that are made in the activity. */
  productName: optional(7, 'string'),
};

/** Asks something of an activity: `jsonArgs` holds one object, with keys that each activity defines. */
const action = { ...activity, jsonArgs: optional(2, 'string') };

const outcome = {
  err: optional(1, 'uint32'),
  /** The player's new data in the activity, as JSON. */
  info: optional(2, 'string'),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
};

export class Activity_Activity_S2C extends message(announcement) {}

export class ActivityBaseInfo_Activity_S2C extends message(announcement) {}

export class ActivityBaseTargetedInfo_Activity_S2C extends message(announcement) {}

export class GetActivityList_Activity_C2S extends message({}) {}

export class GetActivityListR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  activities: repeated(2, () => Activity_Activity_S2C),
}) {}

/** An activity is new or has changed. */
export class ActivityBaseInfoP_Activity_S2C extends message({
  activity: optional(1, () => ActivityBaseInfo_Activity_S2C),
}) {}

export class ActivityListP_Activity_S2C extends message({
  activities: repeated(1, () => Activity_Activity_S2C),
}) {}

export class ActivityPush_Activity_S2C extends message({
  /** `ActivityPushType_Activity_Enum` */
  type: optional(1, 'uint32'),
  activities: repeated(2, () => ActivityBaseTargetedInfo_Activity_S2C),
}) {}

/** Activities that were added, changed or removed, grouped by the reason. */
export class PushActivityP_Activity_S2C extends message({
  pushes: repeated(1, () => ActivityPush_Activity_S2C),
}) {}

export class GetActivityStartDt_Activity_C2S extends message(activity) {}

export class GetActivityStartDtR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  startDt: optional(2, 'uint64'),
}) {}

export class GetCommonActivityInfo_Activity_C2S extends message(activity) {}

/** The player's data in an activity. */
export class GetCommonActivityInfoR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  /** JSON, in a form of each activity's own. */
  info: optional(2, 'string'),
  code: optional(3, 'uint32'),
}) {}

export class GetCommonActivityInfoList_Activity_C2S extends message({ codes: repeated(1, 'uint32') }) {}

export class GetCommonActivityInfoListR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  /** Each with an error of its own. */
  infos: repeated(2, () => GetCommonActivityInfoR_Activity_S2C),
}) {}

export class CommonActivityInfoP_Activity_S2C extends message({
  ...activity,
  info: optional(2, 'string'),
}) {}

export class GetCommonReward_Activity_C2S extends message(action) {}

export class GetCommonRewardR_Activity_S2C extends message(outcome) {}

export class DoCommonOperation_Activity_C2S extends message(action) {}

export class DoCommonOperationR_Activity_S2C extends message(outcome) {}

/** How an activity appears at its entrance. Pictures and the title are JSON lists. */
export class SActivityImg_Activity_S2C extends message({
  /** The activity's code. */
  id: optional(1, 'uint32'),
  img_icon: optional(2, 'string'),
  img_title: optional(3, 'string'),
  img_bg: optional(4, 'string'),
  img_item: optional(5, 'string'),
  des: optional(6, 'string'),
  /** Activities with low numbers come first. */
  priority: optional(7, 'uint32'),
  /** 0: not listed at any entrance. */
  inList: optional(8, 'uint32'),
  entrance: optional(9, 'uint32'),
  des_title: optional(10, 'string'),
}) {}

export class GetActivityImgList_Activity_C2S extends message({}) {}

export class GetActivityImgListR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  images: repeated(2, () => SActivityImg_Activity_S2C),
}) {}

/** Asks for data that an activity only sends on demand, such as its guild ranking. */
export class GetCommonDetailInfo_Activity_C2S extends message(activity) {}

export class GetCommonDetailInfoR_Activity_S2C extends message({
  err: optional(1, 'uint32'),
  /** JSON. */
  info: optional(2, 'string'),
}) {}
