import { ActivityType } from '#proxy/proto/ActivityProto';
import { RegisterActConfig } from './ActivityConfig';

/** Activities without a screen of their own. They are registered, so that the entrance window accepts them. */
const codes = [
  ...[
    ActivityType.LevelReward,
    ActivityType.CollectHero,
    ActivityType.ImmortalTreasure,
    ActivityType.OfferTask,
  ],
  ...[ActivityType.FootballQuiz, ActivityType.QqXyxRedPacket, ActivityType.ChristmasTurntable],
  ...[ActivityType.DiscountGiftBag, ActivityType.WeekGift, ActivityType.MonthGift],
  ...[ActivityType.CommonShopSpecialItem, ActivityType.NewSignIn, ActivityType.GameCommunityTask],
  ...[
    ActivityType.HalloweenSignIn,
    ActivityType.LiveTask,
    ActivityType.NewMonthCommonTask,
    ActivityType.Elimination,
  ],
  ...[
    ActivityType.Activity1071,
    ActivityType.LanternReplacement,
    ActivityType.HitWatermelon,
    ActivityType.FootballShot,
  ],
  ...[ActivityType.Activity5017, ActivityType.FlashCapsuleHigh7010, ActivityType.DoubleElevenSignIn],
];

for (const code of codes) RegisterActConfig(code);
