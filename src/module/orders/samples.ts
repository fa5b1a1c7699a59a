import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import * as views from './views';

const experience = () => ({ activityCode: ActivityType.ExperienceWarOrder });
const arena = () => ({ activityCode: ActivityType.ModuleWarOrder });

export default samples(views, {
  ActView5: () => ({ activityCode: ActivityType.HangUpSystemWarOrder }),
  ActView5Jump: () => ({ activityCode: ActivityType.HangUpSystemWarOrder }),
  ActView26: () => ({ activityCode: ActivityType.ChampionWarOrder }),
  ActView26RewardView: () => undefined,
  ActView33: arena,
  ActView33RewardView: arena,
  ActView33BuyLevelView: arena,
  ActView303: () => ({ activityCode: ActivityType.HonorOrder }),
  ActView123: experience,
  ActView123RewardView: experience,
  ActView123BuyLevelView: experience,
  ActView123UpLevelView: () => [12, 0, ActivityType.ExperienceWarOrder] as const,
});
