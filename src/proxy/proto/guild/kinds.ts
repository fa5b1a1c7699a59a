/** A member's position. Higher numbers have more rights. */
export enum EGuildPositionType_Guild_Enum {
  EGuildPositionTypeNone = 0,
  EGuildPositionTypeOridinary = 1,
  EGuildPositionTypePresbyter = 5,
  EGuildPositionTypeVicePresident = 9,
  EGuildPositionTypePresident = 10,
}
export { EGuildPositionType_Guild_Enum as GuildPosition };

export enum EGuildQuitType_Guild_Enum {
  EGuildQuitTypeNone = 0,
  EGuildQuitTypeTick = 1,
  EGuildQuitTypeQuit = 2,
}

export enum EGuildUpdateType_Guild_Enum {
  Zero = 0,
  Base = 1,
  Member = 2,
  Apply = 3,
  Position = 4,
}
export { EGuildUpdateType_Guild_Enum as GuildUpdateType };

export enum EGuildOperationType_Guild_Enum {
  Zero = 0,
  AppointVice = 1,
  RelieveVice = 2,
  TickOut = 3,
  Transfer = 4,
  Quit = 5,
  Join = 6,
  CancelJoin = 7,
  AgreeJoin = 8,
  AgreeAll = 9,
  RejectJoin = 10,
  RejectAll = 11,
  CancelAll = 12,
  AppointPresbyter = 13,
  RelievePresbyter = 14,
}
export { EGuildOperationType_Guild_Enum as GuildOperationType };

export enum TribeBattleAchieveType_Guild_Enum {
  SelfAchieve = 1,
  GuildAchieve = 2,
}

export enum GuildBattleBossResultType_Guild_Enum {
  Win = 1,
  Lose = 2,
}

export enum GuildGivePushType_Guild_Enum {
  Update = 1,
  Delete = 2,
}

export enum EGuildActionLogType_Guild_Enum {
  Zero = 0,
  Quit = 1,
  Join = 2,
  Devote = 3,
  TickOut = 4,
}
export { EGuildActionLogType_Guild_Enum as GuildLogType };

/** The phases of the guild war. */
export enum GuildWarStatus_Guild_Enum {
  Close = 0,
  ZoneMatch = 1,
  GuildMatch = 2,
  Adjust = 3,
  LockTeam = 4,
  Battle = 5,
  Account = 6,
  Relax = 7,
}
export { GuildWarStatus_Guild_Enum as WarPhase };

/** The condition that unlocks a part of the emblem. */
export enum GuildCondition_Guild_Enum {
  None = 0,
  GuildWarRank = 1,
}
export { GuildCondition_Guild_Enum as GuildCondition };

export enum GuildWarType_Guild_Enum {
  Normal = 0,
  Master = 1,
  Peak = 2,
}
export { GuildWarType_Guild_Enum as WarKind };

export enum GuildWarRiseType_Guild_Enum {
  Rise = 1,
  None = 2,
  Demotion = 3,
}
export { GuildWarRiseType_Guild_Enum as WarRise };
