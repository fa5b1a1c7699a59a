import { samples } from '#framework/view/samples';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { jigsaw, jigsawTasks } from '#rules/activities/jigsaw';
import { statuses } from './states';
import * as views from './views';

const of = (activityCode: ActivityType) => () => ({ activityCode });

export default samples(views, {
  ActView3: of(ActivityType.FirstRecharge),
  ActView7: of(ActivityType.RechargeTargetDay),
  ActView8: of(ActivityType.DailySignIn),
  ActView10: of(ActivityType.MonthCommonTask),
  ActView12: of(ActivityType.SevenLoginDay),
  ActView20: of(ActivityType.DailyCommonTask),
  ActView21: of(ActivityType.UserNameRecharge),
  ActView34: of(ActivityType.ActivityPreview),
  ActView40: of(ActivityType.DailyCommonTask2),
  ActView52: of(ActivityType.OpenServerRecharge),
  ActView68: of(ActivityType.DailyLogin),
  ActView346: of(ActivityType.SdBlessing),
  ActView346TaskPanel() {
    const actCode = ActivityType.SdBlessing;
    const part = ActivityModule.Ins.read(actCode, jigsaw);
    const [{ state, ...task }] = part ? jigsawTasks(part.config, part.data) : [];
    return { ...task, actCode, status: statuses[state] };
  },
  ActView350: of(ActivityType.SpringFestivalRedpacket),
  ActView350RewardView: () => ({ activityCode: ActivityType.SpringFestivalRedpacket, id: 2 }),
  ActView352: of(ActivityType.ConsumerReward),
  ActView352JumpView: () => ActivityType.ConsumerReward,
});
