/** The feature that a battle belongs to. */
export enum EBattleType_Battle_Enum {
  EBattleTypeTest = 1,
  EBattleTypeGuide = 2,
  EBattleTypePvP = 3,
  EBattleTypeBattleBack = 4,
  EBattleTypeRisk = 5,
  EBattleTypeExtremeBattle = 7,
  EBattleTypeDailyFortress = 8,
  EBattleTypeAbyssLair = 9,
  EBattleTypeChampion = 10,
  EBattleTypeArena = 11,
  EBattleTypeGuildTranscript = 12,
  EBattleTypeEliteArena = 13,
  EBattleTypeHeroChallenge2 = 15,
  EBattleTypeFairyland = 16,
  EBattleTypeMimesis = 22,
  EBattleTypeHangUpSystem = 23,
  EBattleTypeSeasonArena = 24,
  EBattleTypeTrialBoss = 25,
  EBattleTypeFriend = 26,
  EBattleTypeFriendCan = 27,
  EBattleTypeCanyon = 28,
  EBattleTypeGuildWar = 29,
  EBattleTypeServerBoss = 30,
  EBattleTypeServerArena = 31,
  EBattleTypeAbyssMaze = 32,
  EBattleTypeQualifying = 33,
}
export { EBattleType_Battle_Enum as BattleType };

/** The kind of a fighter. */
export enum BattleEntityType_Battle_Enum {
  Hero = 1,
  Creep = 2,
  Boss = 3,
  Equip = 4,
  Pet = 5,
  CallEntity = 6,
  Destiny = 7,
}
export { BattleEntityType_Battle_Enum as FighterKind };

/** Result for the attacking side. */
export enum EBattleResult_Battle_Enum {
  EBattleResultWin = 1,
  EBattleResultLose = 2,
  EBattleResultDraw = 3,
}
export { EBattleResult_Battle_Enum as BattleOutcome };

/** The side is also the first digit of a fighter's id. */
export enum EBattleSide_Battle_Enum {
  EBattleSideAttack = 1,
  EBattleSideDefence = 2,
}
export { EBattleSide_Battle_Enum as BattleSide };

/** How a side's fighters are arranged. */
export enum PositionType_Battle_Enum {
  Normal = 0,
  OneTwo = 1,
  TwoOne = 2,
  ZeroOne = 3,
  ZeroOneBig = 4,
  FourSix = 5,
  Seven = 6,
  TwoOne2 = 7,
  TwoOne3 = 8,
}
export { PositionType_Battle_Enum as PositionType };
