import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { RegisterActConfig } from './ActivityConfig';

/** Activities that have no screen of their own here: what a server may tell of them is kept for whoever asks. */
const codes = [
  ...[Activity.LevelReward, Activity.CollectHero, Activity.ImmortalTreasure, Activity.OfferTask],
  ...[Activity.FootballQuiz, Activity.QqXyxRedPacket, Activity.ChristmasTurntable],
  ...[Activity.DiscountGiftBag, Activity.WeekGift, Activity.MonthGift],
  ...[Activity.CommonShopSpecialItem, Activity.NewSignIn, Activity.GameCommunityTask],
  ...[Activity.HalloweenSignIn, Activity.LiveTask, Activity.NewMonthCommonTask, Activity.Elimination],
  ...[Activity.Activity1071, Activity.LanternReplacement, Activity.HitWatermelon, Activity.FootballShot],
  ...[Activity.Activity5017, Activity.FlashCapsuleHigh7010, Activity.DoubleElevenSignIn],
];

for (const code of codes) RegisterActConfig(code);
