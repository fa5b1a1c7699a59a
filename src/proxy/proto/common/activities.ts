/**
 * Names the numbers for the states, events and types of many game modes, from arenas and bosses to
 * the manor, horse racing and ruins. The enums are independent lists without logic, and the same
 * member name can have different numbers in two of them. A plain number therefore means something
 * only together with its enum, and the compiler accepts a `number` variable for any of these
 * types. Some lists begin at 0 and others at 1 or higher, so a truthiness test does not work the
 * same way for all.
 */
export enum TeamArenaStatus_Common_Enum {
  NotOpen = 0,
  Close = 1,
  Enroll = 2,
  Adjust = 3,
  Battle = 4,
  Wait = 5,
  UnEnroll = 6,
  WaitBattle = 7,
  BattleEnd = 8,
  MatchAdjust = 9,
  MatchBattle = 10,
  /**
   * 11 has no member, so stepping through the states by adding 1 to `MatchBattle` would reach a
   * number without a name.
   */
  MatchWaitBattle = 12,
  Rest = 13,
}

/**
 * The state of one team, apart from the state of the arena: `UnEnroll` is 1 here but 6 in
 * `TeamArenaStatus_Common_Enum`.
 */
export enum TeamArenaTeamStatus_Common_Enum {
  UnEnroll = 1,
  Match = 2,
  NoInEliminate = 3,
  UnEliminate = 4,
  Eliminated = 5,
}

export enum EliteArenaStatus_Common_Enum {
  PPrepare = 1,
  Prepare = 2,
  Support = 3,
  Battle = 4,
  End = 5,
  Account = 6,
}

/** The zones of the cross-server arena. */
export enum ServerArenaType_Common_Enum {
  Normal = 0,
  Master = 1,
  Peak = 2,
}
export { ServerArenaType_Common_Enum as ArenaZone };

/** Number of heroes on each side. */
export enum HeroChallengeModel_Common_Enum {
  /**
   * The value is not the number of heroes: `ThreeVsThree` is 2 and `SixVsSix` is 3, so the team
   * size has to be mapped from the member.
   */
  OneVsOne = 1,
  ThreeVsThree = 2,
  SixVsSix = 3,
}

export enum PetChallengeModel_Common_Enum {
  RaceAndNum = 2,
  IncludeRaceAndNum = 9,
}

/** Guild battles with and without a bye. */
export enum PlaySubType_Common_Enum {
  GuildBattleBye = 3,
  GuildBattleNotBye = 4,
}

export enum TeamExpeditionType_Common_Enum {
  Master = 1,
  Boss = 2,
}

/** The reason for a server boss reward. */
export enum ServerBossRewardType_Common_Enum {
  Hurt = 1,
  ChallengeTimes = 2,
}

export enum EZoneBossStatusType_Common_Enum {
  NotUnlock = 1,
  Unlock = 2,
  Kill = 3,
  /**
   * Separate from `Kill`: an equality test for 3 misses this state, while a test for 3 or higher
   * takes in both.
   */
  RealKill = 4,
}

/** By hundreds: daily deeds, hero challenge, progress of a mode, and the heroes in use. */
export enum EZoneBossTaskType_Common_Enum {
  /**
   * The group is the number divided by 100 and rounded down: 116 gives 1 and 305 gives 3. A new
   * member has to take a number within the hundred of its group to keep this true.
   */
  HighGashaponTimes = 101,
  RaceGashaponTimes = 102,
  TouchGoldHandTimes = 103,
  SmithyTimes = 104,
  GuildCollectHeroExp = 105,
  GuildCollectGold = 106,
  ArenaChallengeTimes = 107,
  ChallengeTimes = 108,
  ChallengeCycleTimes = 109,
  RefreshShopRefreshTimes = 110,
  RefreshShopBuyTimes = 111,
  ServerBossTimes = 112,
  TeamExpeditionTimes = 113,
  ServerBossLifeNum = 114,
  GiveFriendPetBall = 115,
  GuildCollectFourStar = 116,
  HeroChallengeCheckPointNum = 201,
  ChampionCheckPointNum = 301,
  RiskFortressNum = 302,
  GuildTranscriptCheckPointNum = 303,
  PlayerTotalLevel = 304,
  TeamExpeditionCheckPointNum = 305,
  HeroPutOnTotalLevel = 401,
  GuildSkillTotalLevel = 402,
  HeroPutOnTotalStar = 403,
}

/** The feature that a number of refreshes belongs to. */
export enum RefreshTimesType_Common_Enum {
  GainRefresh = 1,
  BossRefresh = 2,
  ChallengeRefresh = 3,
}

export enum BeastZoneGainType_Common_Enum {
  Skill = 1,
  Attr = 2,
}

/**
 * All three outcomes are truthy, also `fail` and `escape`, so success has to be tested by
 * comparing with 1.
 */
export enum HuntGroundCatchFlag_Common_Enum {
  success = 1,
  fail = 2,
  escape = 3,
}

export enum EChessRoomStatus_Common_Enum {
  ToMatch = 1,
  Matching = 2,
  Matched = 3,
  Handle = 4,
  Battle = 5,
  ChickenDinner = 6,
}

export enum EChessAchieveType_Common_Enum {
  NumBloodCheckenDinner = 1,
  LessNumHaloCheckenDinner = 2,
  OuHuang = 3,
  LessNumHeroCheckenDinner = 4,
  PerfectBody = 5,
  FirstWin = 6,
  MoreNumHundredCheckenDinner = 7,
  CostMoreNumCheckenDinner = 8,
  MassExplosion = 9,
  ChessRank = 10,
  MoreNumHaloCheckenDinner = 11,
  RecommendLineupCheckenDinner = 12,
  AllRaceHerosNumStar = 13,
  LessNumBloodWin = 14,
  OneBloodWin = 15,
  RacimolareHaloCheckenDinner = 16,
  TurnTheTide = 17,
  DestinyOuHuang = 18,
  RefreshCostLessNumCheckenDinner = 19,
  MoreSixtyThousandHurt = 20,
  NoLessThreeCostCheckenDinner = 21,
  WinningStreak = 22,
  CumulativeCheckenDinner = 23,
  TotalGameTimes = 24,
  EightHeroNumTimesCheckenDinner = 25,
  StabilizingTopThree = 26,
  EnoughTroops = 27,
  CavalierTroops = 28,
}

/** The reason why a player's place in the manor changed. */
export enum ManorPlayerCoordinateChangeType_Common_Enum {
  /**
   * An ordinary change is 0, so a truthiness test picks out just the changes with a special
   * reason.
   */
  Normal = 0,
  Battle = 1,
  ManorDisapper = 2,
  NoHero = 3,
}

export enum ManorRewardShowType_Common_Enum {
  Normal = 0,
  Low = 1,
  Middle = 2,
  High = 3,
}

export enum ManorSeasonAccountType_Common_Enum {
  /**
   * 0 is a real kind here, not a missing value: a fallback such as `type || Single` would turn
   * `Double` into `Single`.
   */
  Double = 0,
  Single = 1,
  EndOfMonth = 2,
  EachWeek = 3,
}

export enum HorseEquipType_Common_Enum {
  Armet = 1,
  Claw = 2,
  Wing = 3,
  Armour = 4,
}

/** Whether a piece is single or part of a suit. */
export enum HorseEquipKind_Common_Enum {
  Normal = 1,
  Suit = 2,
}

/**
 * Phases begin at 0, and `Apply` is falsy.
 */
export enum HorseRacingPhaseType_Common_Enum {
  Apply = 0,
  FirstReady = 1,
  FirstRacing = 2,
  SecondReady = 3,
  SecondRacing = 4,
}

/**
 * These numbers do not match those of the phases: `FirstReady` is 2 here but 1 there. Read as a
 * phase, this 2 would be `FirstRacing`.
 */
export enum OperateHorseRacingType_Common_Enum {
  Reset = 1,
  FirstReady = 2,
  FirstBegin = 3,
  SecondReady = 4,
  SecondBegin = 5,
  Finish = 6,
  Open = 7,
}

export enum FashionMasterType_Common_Enum {
  Level = 1,
}

export enum FashionOrnamentationType_Common_Enum {
  Strength = 1,
  Physical = 2,
  Stamina = 3,
  Agility = 4,
}

export enum EnchantStoneLevel_Common_Enum {
  Lower = 1,
  Middle = 2,
  High = 3,
}

export enum SubTypeRoleEquipPool_Common_Enum {
  Activate = 1,
  Recast = 2,
}

export enum SuitMatchingType_Common_Enum {
  /**
   * Here the value does equal the number in the name, from 1 to 3.
   */
  OneType = 1,
  TwoType = 2,
  ThreeType = 3,
}

export enum AncientRuinEventType_Common_Enum {
  None = 0,
  Creep = 1,
  Shop = 2,
  Box = 3,
  Quiz = 4,
  FingerGame = 5,
  GuessSize = 6,
  Trigger2 = 7,
  Select = 8,
  Buff = 9,
}

/** The game that an event of the kind `Trigger2` starts. */
export enum AncientRuinTrigger2Type_Common_Enum {
  FlipCard = 1,
  Unicursal = 2,
  Puzzle = 3,
  Sieve = 4,
}

/**
 * `Box` and `Creep` are numbered differently from the event types: `Box` is 1 here and 3 there,
 * `Creep` 2 here and 1 there. Passing an event type on as a process type would turn a creep into a
 * box.
 */
export enum AncientRuinProcessType_Common_Enum {
  None = 0,
  Box = 1,
  Creep = 2,
}

export enum AncientRuinEventStatus_Common_Enum {
  None = 0,
  Triggered = 1,
}

export enum StockdDataType_Common_Enum {
  Stock = 0,
  /**
   * Set far apart from `Stock`, so the values cannot serve as indexes into a list of two.
   */
  ImmortalMarket = 10000,
}

export enum PetRunestoneMasterType_Common_Enum {
  UpGrade = 1,
  UpStar = 2,
  Refine = 3,
}
