import { samples } from '#framework/view/samples';
import { ActivityModule } from '#module/activity/ActivityModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { jigsaw, jigsawTasks } from '#rules/activities/jigsaw';
import { statuses } from './states';
import * as views from './views';

const of = (activityCode: Activity) => () => ({ activityCode });

export default samples(views, {
  ActView3: of(Activity.FirstRecharge),
  ActView7: of(Activity.RechargeTargetDay),
  ActView8: of(Activity.DailySignIn),
  ActView10: of(Activity.MonthCommonTask),
  ActView12: of(Activity.SevenLoginDay),
  ActView20: of(Activity.DailyCommonTask),
  ActView21: of(Activity.UserNameRecharge),
  ActView34: of(Activity.ActivityPreview),
  ActView40: of(Activity.DailyCommonTask2),
  ActView52: of(Activity.OpenServerRecharge),
  ActView68: of(Activity.DailyLogin),
  ActView346: of(Activity.SdBlessing),
  ActView346TaskPanel() {
    const actCode = Activity.SdBlessing;
    const part = ActivityModule.Ins.read(actCode, jigsaw);
    const [{ state, ...task }] = part ? jigsawTasks(part.config, part.data) : [];
    return { ...task, actCode, status: statuses[state] };
  },
  ActView350: of(Activity.SpringFestivalRedpacket),
  ActView350RewardView: () => ({ activityCode: Activity.SpringFestivalRedpacket, id: 2 }),
  ActView352: of(Activity.ConsumerReward),
  ActView352JumpView: () => Activity.ConsumerReward,
});
