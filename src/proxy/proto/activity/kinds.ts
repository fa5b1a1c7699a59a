/**
 * Gives names to the numbers that stand for activity operations, start and push types, gift
 * offers, and the cells and buffs of the maze. The enums hold no logic. Numbers are written out,
 * so the order of the members is free, but the value of a member is not.
 */
export enum ActivityOper_Activity_Enum {
  Add = 1,
  Remove = 2,
}

/** What an activity's start depends on. */
export enum ActivityStartType_Activity_Enum {
  General = 1,
  ServerOpen = 2,
  CreateRole = 3,
  GeneralCreateRole = 4,
  GeneralServerOpen = 5,
  /**
   * 6 has no member. Without the explicit 7 this would become 6.
   */
  UnloclModuleOpen = 7,
  MergeServer = 8,
  AutoCycle = 9,
}

/**
 * `Add` is 2 here but 1 in `ActivityOper_Activity_Enum`, and `ServerOpen` is 1 here but 2 among
 * the start types, so a raw number must be read with its own enum.
 */
export enum ActivityPushType_Activity_Enum {
  ServerOpen = 1,
  Add = 2,
  Remove = 3,
  ModuleUnlock = 4,
}

/** The event that triggers a gift offer. */
export enum PushGiftBagEventType_Activity_Enum {
  HangUpGift = 1,
  TeamExpeditionGift = 2,
  ArenaGift = 3,
  HorseGift = 4,
  FashionGift = 5,
  SectionGift = 6,
  VipLevelGift = 7,
  OwnPetGift = 8,
  RiskPassGift = 9,
  FightCapGift = 10,
}

export enum PushGiftBagRewardType_Activity_Enum {
  Diamond = 1,
  SeniorSource = 2,
  Lottery = 3,
  BaseSource = 4,
}

/** The cells of the maze. */
export enum ENewMagpieEventType_Activity_Enum {
  Box = 1,
  RandEvent = 2,
  Shop = 3,
  BigBox = 4,
  Chapter = 5,
  Chose = 6,
  RandomBoxWithLimit = 7,
}
export { ENewMagpieEventType_Activity_Enum as MagpieEvent };

export enum ENewMagpieBuffType_Activity_Enum {
  DoubleReward = 1,
  HPRecover = 2,
  ShopDiscount = 3,
  ItemProbUp = 4,
}
export { ENewMagpieBuffType_Activity_Enum as MagpieBuff };
