import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import * as views from './views';

const of = (activityCode: Activity) => () => ({ activityCode });

export default samples(views, {
  ActView2: of(Activity.CareerGift),
  ActView6: of(Activity.TimeLimitGift),
  ActView16: of(Activity.NewRole),
  ActView32: of(Activity.NoRechargeGift),
  ActView41: of(Activity.LanternTimeLimitGift),
  ActView90: of(Activity.TriggerGifts),
  ActView130: of(Activity.WishGifts),
  ActView334: of(Activity.PassGift),
  ActView341: of(Activity.SmallGift),
  ActView345: of(Activity.Newfirstrecharge),
  ActView1016: of(Activity.NewRole1016),
  ActView2016: of(Activity.LanternNewRole),
  ActView7006: of(Activity.TimeLimitGift7006),
});
