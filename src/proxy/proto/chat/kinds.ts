/**
 * Names the numbers that chat code uses for message state, channel, source, send checks,
 * filtering, jumps, team chats and announcements. Several enums have a `Zero` member next to their
 * real kinds, so 0 has a name without being one of those kinds. The short names exported beside
 * some enums are the same objects, not copies, so values from either name are equal.
 */
export enum EChatStatus_Chat_Enum {
  Zero = 0,
  EChatStatusUnread = 1,
  EChatStatusRead = 2,
}

export enum EChatChannelType_Chat_Enum {
  Zero = 0,
  EChatChannelTypeWorld = 1,
  EChatChannelTypeGuild = 2,
  EChatChannelTypeSystem = 3,
  EChatChannelTypePrivate = 4,
  SameServer = 5,
  EChatChannelTypeZone = 6,
  EChatChannelNewZone = 7,
  EChatChannelTeam = 8,
  EChatChannelEliteArena = 9,
}
export { EChatChannelType_Chat_Enum as ChatChannel };

export enum ChatMsgSourceType_Chat_Enum {
  Zero = 0,
  Player = 1,
  System = 2,
}
export { ChatMsgSourceType_Chat_Enum as ChatSource };

/** The server's checks before it passes a message on. */
export enum EChatSendCheckType_Chat_Enum {
  Zero = 0,
  /**
   * Distinct from `Zero`: no check is 1, so a truthiness test does not tell it from the real
   * checks.
   */
  None = 1,
  Level = 2,
  Length = 3,
  /**
   * A number of its own, not a set of flags: `Level | Length` is 2 | 3 = 3, which is `Length`
   * again. Code that tests for one check must also test for this member.
   */
  LevelAndLength = 4,
}
export { EChatSendCheckType_Chat_Enum as ChatSendCheckType };

export enum EContentFilterType_Chat_Enum {
  Zero = 0,
  PublicChannel = 1,
  PrivateChannel = 2,
  ChangeName = 3,
}

export enum EChatJumpType_Chat_Enum {
  Zero = 0,
  JumpModule = 1,
  ShowInfo = 2,
}
export { EChatJumpType_Chat_Enum as ChatJump };

export enum ChatFilterResult_Chat_Enum {
  /**
   * The normal result is the falsy one; `Shield` and `Warning` are both truthy.
   */
  Normal = 0,
  Shield = 1,
  Warning = 2,
}

export enum ChatTeamModule_Chat_Enum {
  TeamArena = 2001,
  TeamExpedition = 2301,
}

export enum ChatTeamState_Chat_Enum {
  CreateChat = 1,
  DisMiss = 2,
  Join = 3,
}

/** The announcements that the code uses. The data table has more. */
export enum BroadcastType_Chat_Enum {
  System = 1,
  HeroUpStar = 2,
  GuildWarStart = 3,
  GuildWarFirstRank = 4,
  /**
   * The numbers have gaps, here 5 to 7. A reverse lookup such as `BroadcastType[5]` gives
   * undefined, so a type taken from data may have no name here.
   */
  ArenaRankChangeFirst = 8,
  ServerBossOpen = 12,
  ServerBossKill = 13,
  ChallengeChampion = 24,
  TeamExpedition = 25,
  TeamExpeditionInvite = 26,
  TeamArena = 27,
  TeamArenaInvite = 28,
  TeamExpeditionFirstPass = 29,
  JoinGuildInvitation = 30,
  ExtremeBattle = 31,
  ServerBossFirstRank = 32,
  LowerGashaponFiveHero = 33,
  FriendGashaponFiveHero = 34,
  HighGashaponFiveHero = 35,
  RaceGashaponFiveHero = 36,
  EliteArenaEnter = 37,
  EliteArenaVote = 38,
  Mimesis = 40,
  MimesisFirstPass = 41,
  /**
   * The eight pet actions are consecutive: action n has the number 41 + n, so action 3 is 44 and
   * action 8 is 49.
   */
  FriendPetAction1 = 42,
  FriendPetAction2 = 43,
  FriendPetAction3 = 44,
  FriendPetAction4 = 45,
  FriendPetAction5 = 46,
  FriendPetAction6 = 47,
  FriendPetAction7 = 48,
  FriendPetAction8 = 49,
}
export { BroadcastType_Chat_Enum as BroadcastType };
