import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView343: of(Activity.DiceBoard),
  ActView351View: of(Activity.ValentineSendFlowers),
  ActView353: of(Activity.FlopGame),
  ActView355: of(Activity.IWD_IntimacyGift),
  LuckyTableView: of(Activity.Turntable),
});
