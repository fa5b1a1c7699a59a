/** The kinds of items. */
export enum EPropType_Prop_Enum {
  EPropTypeGemeral = 0,
  EPropTypePetExp = 1,
  EPropTypePetFoster = 2,
  EPropTypePetBall = 3,
  EPropTypeGem = 4,
  EPropTypeVictory = 5,
  EPropTypeSkillBook = 6,
  EPropTypeFashion = 7,
  EPropTypeRandomBox = 8,
  EPropTypeSelectBox = 9,
  EPropTypeEdenTimes = 10,
  EPropTypeFixedBox = 11,
  EPropTypeChip = 12,
  /**
   * 13 is skipped, as are 19, 21, 29 and 40. Keep every number written out: a member without one
   * would take the previous value plus one and shift its meaning.
   */
  EPropTypeRecharge = 14,
  EPropTypeWorldBoss = 15,
  EPropTypeRedPacket = 16,
  EPropTypeMap = 17,
  EPropTypeAvatar = 18,
  EPropTypeFrame = 20,
  EPropTypeStormWarScore = 22,
  EPropTypeHeroSpirit = 23,
  EPropTypeManorScore = 24,
  EPropTypePeakWarScore = 25,
  EPropTypePetUpGrade = 26,
  EPropTypeHorseUpGrade = 27,
  EPropTypeItemBox = 28,
  EPropTypeQuickOutPut = 30,
  EPropTypeRechargeBox = 31,
  EPropTypeChatting = 32,
  EPropTypePetRunestoneRandomBox = 33,
  EPropTypeMookCakeItem = 34,
  EPropTypeExclusiveItem = 35,
  EPropTypeExchangeActivityItem = 36,
  EPropTypeTimeLimit = 37,
  EPropTypeSecondChip = 38,
  EPropTypeSafeRandomBox = 39,
  EPropTypeFashionGift = 41,
  EPropTypeCrystalTowerBox = 42,
  EPropTypeHangUpSystemTurret = 43,
  EPropTypeChampionBattleTimes = 44,
  EPropTypeRandomByHangUpSystem = 45,
  EPropTypeRechargeGold = 46,
  EPropTypeMagicalEngrave = 47,
  EPropTypeFishBait = 48,
  EPropTypeGuildTranscriptTimes = 49,
  EPropTypeFishPower = 50,
  /**
   * Separate from EPropTypeChip (12) and EPropTypeSecondChip (38), so a test for one of them
   * doesn't cover the others.
   */
  EPropTypeChip2 = 51,
  EPropTypeReduceTransformTime = 52,
}
/**
 * The same enum under a shorter name, so values of both are interchangeable.
 */
export { EPropType_Prop_Enum as ItemType };

/**
 * Numbered apart from the item kinds: 1 is Title here but EPropTypePetExp there.
 */
export enum TimeLimitPropType_Prop_Enum {
  Zero = 0,
  Title = 1,
}

/** What the use button of an item does. */
export enum EItemUseType_Prop_Enum {
  /**
   * Being 0, it is falsy, so a truthiness test can't tell it from a missing value.
   */
  None = 0,
  Direct = 1,
  Compound = 2,
  Prompt = 3,
  Jump = 4,
}
export { EItemUseType_Prop_Enum as UseType };

export enum ItemBoxPoolType_Prop_Enum {
  RoleEquip = 1,
}

/** The pools of an item box, by quality colour. */
export enum ItemBoxPoolSubType_Prop_Enum {
  Common = 0,
  Total = 1,
  /**
   * The colours start here, after Common and Total, and run from 2 to 6.
   */
  Green = 2,
  Blue = 3,
  Purple = 4,
  Orange = 5,
  Red = 6,
}
