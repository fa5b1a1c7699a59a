/** The goods that are bought with real money. */
export enum RechargeType_Common_Enum {
  Zero = 0,
  Recharge = 1,
  MonthCard = 2,
  PurchaseGiftBag = 3,
  WeekGift = 4,
  MonthGift = 5,
  EnjoyCard = 6,
  DiscountGiftBag = 7,
  TriggerGifts = 8,
  VipTask = 9,
  WholeLifeCard = 11,
  DailyLuxuryGifts = 12,
  OneYuanGifts = 13,
  NewYearWeekCrad = 14,
  ZoneBoss = 16,
  BasicHeroGifts = 17,
  WishGifts = 18,
  NewGrowFund = 19,
  RechargeItem = 20,
  PushGiftBag = 21,
  BlessingBox = 22,
  SecondDailyGifts = 23,
  SecondLevelReward = 24,
  HonorOrder = 25,
}

/** The unit in which the expiry of a recharge box is given. */
export enum RechargeBoxExpiredType_Common_Enum {
  Day = 0,
  Dt = 1,
  Second = 2,
}

export enum NewZoneFlashSaleGoodsType_Common_Enum {
  Special = 1,
  Common = 2,
  BuyGoldCard = 3,
}

/** How a reward is delivered. */
export enum RewardSendType_Common_Enum {
  Zero = 0,
  Email = 1,
  Push = 2,
}

/** The source of a reward that the server sends without a request. */
export enum PushRewardSource_Common_Enum {
  Zero = 0,
  EggRewardActivity = 1,
  HangUpDrop = 2,
  Redeem = 3,
  RiskEvent = 4,
  ZoneAuctionCostReturn = 5,
  ZoneAuctionBid = 6,
  GmCost = 7,
  LuckDraw = 8,
  OneYuanRebate = 9,
}
export { PushRewardSource_Common_Enum as PushRewardSource };

export enum GetRewardType_Common_Enum {
  Single = 1,
  All = 2,
}

export enum RewardsLimitModuleType_Common_Enum {
  PushGiftBagLimit = 10000,
}

export enum RewardsLimitType_Common_Enum {
  PlayerAndSectionLevel = 1,
  OpenServerLimit = 2,
}

export enum HangUpCostType_Common_Enum {
  CostTimes = 1,
  CostItems = 2,
}

/** The allowances that grow with the VIP level. */
export enum VipPrivilege_Common_Enum {
  beastZoneGain = 1,
  beastZoneBoss = 2,
  beastZoneChallenge = 3,
  hangUpMaxDt = 4,
  guildTranscriptBuyTimes = 5,
  guildBattleBossGain = 6,
  guildBattleBoss = 7,
  guildBattleBossChallenge = 8,
  touchGoldBuyTimes = 10,
  touchGoldTen = 11,
  buyQuicklyTime = 12,
  manorPowerBuyTime = 13,
  arenaBuyTime = 14,
  expeditionSaoDang = 15,
}

/** The draw pools. */
export enum GashaponType_Common_Enum {
  Lower = 1,
  High = 2,
  Race = 3,
  Friend = 4,
}
export { GashaponType_Common_Enum as GashaponType };

/** The races of the `Race` pool. */
export enum GashaponSubType_Common_Enum {
  Fire = 1,
  Water = 2,
  Soil = 3,
  Wind = 4,
  None = 5,
}

/** The draws that points are exchanged for. */
export enum IntegralTransforms_Common_Enum {
  Race = 1,
  Gashapon = 2,
}

export enum TriggerGiftsTriggerType_Common_Enum {
  HeroUpStar = 2,
  TeamLevelUp = 3,
}
export { TriggerGiftsTriggerType_Common_Enum as GiftTrigger };

export enum EGiftType_Common_Enum {
  CareerGift = 1,
  DailyGift = 2,
  HolidayGift = 3,
  VipGift = 4,
  WeekGift = 5,
}

/** The action that earns an operation gift. */
export enum OperationGiftType_Common_Enum {
  Subscriber = 1,
  ColorSign = 2,
  Collect = 3,
  Follow = 4,
  Authentication = 5,
  PoliteInvitation = 6,
  MiniTerminal = 7,
  FollowVideoPlatform = 8,
  JumpForwardActivity = 9,
  RecentColorSign = 10,
  NewFollow = 1100000,
}

export enum OperationGiftRecord_Common_Enum {
  FollowMovieNumber = 8,
}
