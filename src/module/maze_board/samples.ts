import { NewMagpieEventLO } from '#config/table/activities';
import { samples } from '#framework/view/samples';
import { ActivityType, MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { chapterEnds } from '#rules/activities/maze';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const of = (activityCode: ActivityType) => () => ({ activityCode });

function chapterReward(): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  for (const [type, code, num] of chapterEnds()[0]?.rewards ?? []) {
    reward.items.add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
  }
  return reward;
}

export default samples(views, {
  ActView348: of(ActivityType.NewMagpie),
  ActView348ShopView: of(ActivityType.NewMagpie),
  ActView348RewardView: of(ActivityType.NewMagpie),
  ActView348TalkView: () => {
    const asked = NewMagpieEventLO.store.getValues().find(({ type }) => type === MagpieEvent.Chose);
    const [lb1 = '', lb2 = ''] = asked?.option ?? [];
    return { question: asked?.question ?? '', lb1, lb2, clickCB: () => {} };
  },
  Actview348TipsView: () => {
    const luck = NewMagpieEventLO.store.getValues().find(({ type }) => type === MagpieEvent.RandEvent);
    return { type: 1, question: luck?.desc ?? '', buff: MagpieBuff.DoubleReward };
  },
  ActView348EndView: () => ({ num: i18n('恭喜获得第${0}章奖励', 1), reward: chapterReward() }),
  ActView356: of(ActivityType.IWD_LightGrid),
  ActViewPVEBarrier: of(ActivityType.ExtremeBattle),
  ActView8027: of(ActivityType.LanternExtremeBattle),
});
