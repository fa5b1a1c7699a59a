import { samples } from '#framework/view/samples';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import * as views from './views';

const experience = () => ({ activityCode: Activity.ExperienceWarOrder });
const arena = () => ({ activityCode: Activity.ModuleWarOrder });

export default samples(views, {
  ActView5: () => ({ activityCode: Activity.HangUpSystemWarOrder }),
  ActView5Jump: () => ({ activityCode: Activity.HangUpSystemWarOrder }),
  ActView26: () => ({ activityCode: Activity.ChampionWarOrder }),
  ActView26RewardView: () => undefined,
  ActView33: arena,
  ActView33RewardView: arena,
  ActView33BuyLevelView: arena,
  ActView303: () => ({ activityCode: Activity.HonorOrder }),
  ActView123: experience,
  ActView123RewardView: experience,
  ActView123BuyLevelView: experience,
  ActView123UpLevelView: () => [12, 0, Activity.ExperienceWarOrder] as const,
});
