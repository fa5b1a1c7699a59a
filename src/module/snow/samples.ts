import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView249: of(Activity.SnowmanMerge),
  ActView249Level: of(Activity.SnowmanMerge),
  ActView249Reward: of(Activity.SnowmanMerge),
  ActView249Standard: of(Activity.SnowmanMerge),
  Actview23: of(Activity.ResourceRanking),
  Actview1023: of(Activity.ThanksgivingFeast),
  ActView23GuildRankView: () => ({
    info: [
      ['Xiaoman', 120],
      ['Ashu', 96],
      ['Fengling', 41],
    ],
    ...{ titleName: i18n('玩家名'), titleValue: i18n('荣耀值') },
  }),
  ActView23RankRewardSubView: () => Activity.ResourceRanking,
  ActView18: of(Activity.MoonCakeEating),
  ActView1018: of(Activity.TangYuanEating),
  ActView19: of(Activity.CutDownTrees),
});
