import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import * as views from './views';

const of = (activityCode: Activity) => () => ({ activityCode });

export default samples(views, {
  ActView6: of(Activity.TimeLimitGift),
  ActView41: of(Activity.LanternTimeLimitGift),
  ActView130: of(Activity.WishGifts),
  ActView7006: of(Activity.TimeLimitGift7006),
});
