import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import * as views from './views';

const of = (activityCode: ActivityType) => () => ({ activityCode });

export default samples(views, {
  ActView2: of(ActivityType.CareerGift),
  ActView6: of(ActivityType.TimeLimitGift),
  ActView16: of(ActivityType.NewRole),
  ActView32: of(ActivityType.NoRechargeGift),
  ActView41: of(ActivityType.LanternTimeLimitGift),
  ActView90: of(ActivityType.TriggerGifts),
  ActView130: of(ActivityType.WishGifts),
  ActView334: of(ActivityType.PassGift),
  ActView341: of(ActivityType.SmallGift),
  ActView345: of(ActivityType.Newfirstrecharge),
  ActView1016: of(ActivityType.NewRole1016),
  ActView2016: of(ActivityType.LanternNewRole),
  ActView7006: of(ActivityType.TimeLimitGift7006),
});
