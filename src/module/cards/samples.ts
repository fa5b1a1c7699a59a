import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView9: of(ActivityType.MonthCard),
  ActView31: of(ActivityType.WeekCard),
  ActView92_new: of(ActivityType.WholeLifeCard),
  ActView94: of(ActivityType.VipPrivilege),
  ActView2009: of(DREAM_CARD),
  ActView7087: of(ActivityType.HalloweenWeekCard),
});
