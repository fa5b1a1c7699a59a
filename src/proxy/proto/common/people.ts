/** The feature in which a simulated player takes part. */
export enum RobotType_Common_Enum {
  None = 0,
  RobotTypeArena = 1,
  RobotTypeExpedition = 2,
  RobotTypeTeamArena = 3,
  RobotTypeChat = 5,
  RobotTypeSeasonArena = 6,
  RobotTypeQualifying = 7,
}

export enum PlayerOnlineState_Common_Enum {
  Zero = 0,
  Online = 1,
  Offline = 2,
}

export enum RelationType_Common_Enum {
  Zero = 0,
  Recommend = 1,
  Share = 2,
  Invite = 3,
}

export enum SyncOperationType_Common_Enum {
  Zero = 0,
  UpRelation = 1,
  DownRelation = 2,
}

/** The condition for a relation reward. */
export enum RelationRewardRequireType_Common_Enum {
  None = 0,
  Level = 1,
  Recharge = 2,
}

export enum ERoleKeepType_Common_Enum {
  Normal = 1,
  Rollback = 2,
}

export enum AttrChangeToEntityType_Common_Enum {
  Common = 0,
  RoleToPet = 1,
}

export enum LuckyMoneyStatus_Common_Enum {
  Zero = 0,
  WaitingSend = 1,
  HaveSend = 2,
  Empty = 3,
}

/** The action on a comment. */
export enum CommentType_Common_Enum {
  GiveLike = 1,
  Comment = 2,
  CommentGiveLike = 3,
}

/** Whether players or guilds are ranked. */
export enum GetRankType_Common_Enum {
  player = 1,
  guild = 2,
}

export enum RoleTaskStatusType_Common_Enum {
  UnAccept = 1,
  Accept = 2,
  Finish = 3,
}

export enum EOfferTaskStatus_Common_Enum {
  NoPerform = 0,
  Perform = 1,
  Done = 2,
  Reward = 3,
}

/** Where a system message appears. */
export enum SystemMessageShow_Common_Enum {
  Zero = 0,
  Broadcast = 1,
  ChatChannel = 2,
  BroadChatChannel = 3,
}
export { SystemMessageShow_Common_Enum as SystemMessageShow };

export enum SystemMessageTrigger_Common_Enum {
  Zero = 0,
  event = 1,
  time = 2,
}

export enum EMulticastPushType_Common_Enum {
  ServerPush = 1,
  NonamePush = 2,
  WorldPush = 3,
  StormWarPush = 4,
  ZonePush = 5,
  ManorPush = 6,
}

/** The reminders that a player can subscribe to. Not the feature ids of the same names. */
export enum ModuleSubScribeType_Common_Enum {
  HangUp = 1,
  Arena = 2,
  ServerBoss = 3,
  StormWar = 4,
}

export enum SubscribeStatusType_Common_Enum {
  Developer = 1,
  Trial = 2,
  Formal = 3,
}

export enum ECycleType_Common_Enum {
  None = 0,
  Day = 1,
  Week = 2,
  Month = 3,
}

/** The kind of value that a ban is for. */
export enum ForbidType_Common_Enum {
  PlayerId = 1,
  Username = 2,
  Ip = 3,
  Word = 4,
  Device = 5,
  ChatUsername = 6,
}

export enum DebugConsoleOperationType_Common_Enum {
  OpenDebug = 1,
  CloseDebug = 2,
}

/** How an expedition's data in memory compares with the database. */
export enum MemAndDbExpeditionType_Common_Enum {
  DbIsMore = 1,
  DataValid = 2,
  MemIsMore = 3,
}
