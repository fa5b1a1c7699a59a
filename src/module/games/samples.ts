import { samples } from '#framework/view/samples';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import * as views from './views';

const thing = (code: number, num: number) => Object.assign(new SReward_GameDef_S2C(), { type: 3, code, num });
const of = (activityCode: ActivityType) => () => ({ activityCode });

export default samples(views, {
  ActView71: of(ActivityType.UltimateJump),
  ActView337EndView: () => ({
    num: 16,
    unit: i18n('${0}关', '').trim(),
    reward: Object.assign(new SClientReward_GameDef_S2C(), {
      items: List.of(thing(30000016, 2), thing(30000001, 5), thing(30000156, 1)),
    }),
  }),
  ActView340: of(ActivityType.NanGuaDeng),
  ActView340Chose: () => ({
    code: ActivityType.NanGuaDeng,
    tabTxts: ['诡秘之地', '幽灵秘境', '狼人秘境'],
  }),
  ActView340RewardPanel: () => ({ code: ActivityType.NanGuaDeng }),
  ActView1340: of(ActivityType.LanternKnockCan),
  ActView3071: of(ActivityType.BirdieJump),
  FlyMoonView: of(ActivityType.FairyFlying),
  ActView6017: of(ActivityType.Activity6017),
});
