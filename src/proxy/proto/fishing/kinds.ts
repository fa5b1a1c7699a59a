/**
 * Numbers how a cast ends, the kinds of fish and gear, the payment for new attributes and the
 * attributes themselves. Every enum is exported again under a shorter name for the same object.
 * `Success` and `Item` are 0 and therefore falsy, so compare with the member instead of testing
 * for truth.
 */
export enum EFishingResult_Fishing_Enum {
  Success = 0,
  Break = 1,
  Escape = 2,
}
export { EFishingResult_Fishing_Enum as FishingOutcome };

export enum EFishType_Fishing_Enum {
  Small = 1,
  Middle = 2,
  Big = 3,
  Biological = 4,
  Rubbish = 5,
}
export { EFishType_Fishing_Enum as FishType };

export enum EFishEquipType_Fishing_Enum {
  Rod = 1,
  Hook = 2,
  Line = 3,
  Float = 4,
}
export { EFishEquipType_Fishing_Enum as FishingGear };

/** The payment for new attributes. */
export enum EFishingEquipRefreshUseType_Fishing_Enum {
  Item = 0,
  Money = 1,
}
export { EFishingEquipRefreshUseType_Fishing_Enum as RefiningPayment };

/** The attributes that the gear and the fish in the box can raise. */
export enum EEquipAttrType_Fishing_Enum {
  None = 0,
  Lucky = 1,
  Speed = 2,
  Focus = 3,
  Strength = 4,
  /**
   * The numbers jump from 4 to 505 here, then run without a gap to 522, so counting up from `None`
   * meets values that have no member.
   */
  Master = 505,
  Efficient = 506,
  Fisher = 507,
  SmallIn = 508,
  SmallOut = 509,
  MiddleIn = 510,
  MiddleOut = 511,
  BigIn = 512,
  BigOut = 513,
  Biologists = 514,
  BiologistsEnemy = 515,
  Rubbish = 516,
  Mind = 517,
  Active = 518,
  Sweeper = 519,
  Stockman = 520,
  BigFishKing = 521,
  Collector = 522,
}
export { EEquipAttrType_Fishing_Enum as GearAttr };
