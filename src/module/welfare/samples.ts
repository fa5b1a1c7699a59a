import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import * as views from './views';

export default samples(views, {
  ActView10: () => ({ activityCode: Activity.MonthCommonTask }),
  ActView68: () => ({ activityCode: Activity.DailyLogin }),
});
