import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView343: of(ActivityType.DiceBoard),
  ActView351View: of(ActivityType.ValentineSendFlowers),
  ActView353: of(ActivityType.FlopGame),
  ActView355: of(ActivityType.IWD_IntimacyGift),
  LuckyTableView: of(ActivityType.Turntable),
});
