import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });

export default samples(views, {
  ActView249: of(ActivityType.SnowmanMerge),
  ActView249Level: of(ActivityType.SnowmanMerge),
  ActView249Reward: of(ActivityType.SnowmanMerge),
  ActView249Standard: of(ActivityType.SnowmanMerge),
  Actview23: of(ActivityType.ResourceRanking),
  Actview1023: of(ActivityType.ThanksgivingFeast),
  ActView23GuildRankView: () => ({
    info: [
      ['Xiaoman', 120],
      ['Ashu', 96],
      ['Fengling', 41],
    ],
    titleName: i18n('玩家名'),
    titleValue: i18n('荣耀值'),
  }),
  ActView23RankRewardSubView: () => ActivityType.ResourceRanking,
  ActView18: of(ActivityType.MoonCakeEating),
  ActView1018: of(ActivityType.TangYuanEating),
  ActView19: of(ActivityType.CutDownTrees),
});
