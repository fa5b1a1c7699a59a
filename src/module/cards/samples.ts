import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView9: of(Activity.MonthCard),
  ActView31: of(Activity.WeekCard),
  ActView92_new: of(Activity.WholeLifeCard),
  ActView94: of(Activity.VipPrivilege),
  ActView2009: of(DREAM_CARD),
  ActView7087: of(Activity.HalloweenWeekCard),
});
