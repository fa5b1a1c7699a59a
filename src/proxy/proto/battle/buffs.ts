/**
 * Names the numbers for how buffs overlay, act, get dispelled and count as gain or debuff. Apart
 * from the last enum, each has a member 0, which a truthiness test would treat as missing.
 */
export enum EBuffOverlayType_Battle_Enum {
  BuffTypeNo = 0,
  Yes = 1,
  /**
   * Not the same as `BuffTypeNo`: a check for 0 does not cover this 2.
   */
  No = 2,
  SkillIdNum = 3,
}
export { EBuffOverlayType_Battle_Enum as BuffOverlay };

export enum EBuffActionType_Battle_Enum {
  None = 0,
  DirectlyModify = 1,
  Add = 2,
  Minus = 3,
  Plus = 4,
  Divide = 5,
}

export enum EBuffDispelType_Battle_Enum {
  EBuffDispelNone = 0,
  EBuffDispelOk = 1,
}
export { EBuffDispelType_Battle_Enum as BuffDispel };

export enum EBuffGainType_Battle_Enum {
  EBuffGainTypeNone = 0,
  EBuffGainTypeBuff = 1,
  EBuffGainTypeDebuff = 2,
}
export { EBuffGainType_Battle_Enum as BuffGain };

export enum EFreeDeadType_Battle_Enum {
  Hurt = 1,
  Life = 2,
}
