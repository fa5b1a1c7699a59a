import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { honorOrder, honorOrderTasks } from '#rules/activities/honorOrder';
import {
  currentOrder,
  floorOrder,
  floorSteps,
  levelOrder,
  levelSteps,
  type PassStep,
  stageOrder,
  stageSteps,
} from '#rules/activities/warOrders';
import { celebrateLevel, inviting } from './invitations';
import {
  ActView5,
  ActView5Jump,
  ActView26,
  ActView26RewardView,
  ActView33,
  ActView33RewardView,
  ActView123,
  ActView123RewardView,
  ActView303,
} from './views';

function stepsOf(code: number): readonly PassStep[] {
  const part = ActivityModule.Ins.read(code, levelOrder);
  return part ? levelSteps(currentOrder(part.config, part.data.orderCode), part.data) : [];
}

/** Links the pass's red dot to another one, such as that of the arena. */
const linkingTo = (dot: number) => (code: number) =>
  NoticeMgr.Ins.setChildType(dot, NoticeType.makeActivityType(code));

RegisterActConfig(ActivityType.HangUpSystemWarOrder, {
  view: ActView5,
  rule: stageOrder,
  setNoticeTree: linkingTo(NoticeType.Act5_Entrance),
  moduleInfo: inviting(
    ActView5Jump,
    (activityCode) => ({ activityCode }),
    (code) => {
      const data = ActivityModule.Ins.read(code, stageOrder)?.data;
      return data ? stageSteps(data, data.section) : [];
    },
  ),
});

RegisterActConfig(ActivityType.ChampionWarOrder, {
  view: ActView26,
  rule: floorOrder,
  setNoticeTree: linkingTo(NoticeType.Champion),
  moduleInfo: inviting(
    ActView26RewardView,
    (activityCode) => ({ activityCode }),
    (code) => {
      const part = ActivityModule.Ins.read(code, floorOrder);
      return part ? floorSteps(currentOrder(part.config, 1), part.data, part.data.floors) : [];
    },
  ),
});

for (const [code, dot] of [
  [ActivityType.ModuleWarOrder, NoticeType.ArenaMain],
  [ActivityType.TrialBossOrder, NoticeType.trailBoss],
]) {
  const moduleInfo = inviting(ActView33RewardView, (activityCode) => ({ activityCode, tip: true }), stepsOf);
  const setNoticeTree = linkingTo(dot);
  RegisterActConfig(code, { view: ActView33, rule: levelOrder, moduleInfo, setNoticeTree });
}

for (const code of [ActivityType.ExperienceWarOrder, ActivityType.ExperienceWarOrder2]) {
  RegisterActConfig(code, {
    view: ActView123,
    rule: levelOrder,
    moduleInfo: {
      ...inviting(ActView123RewardView, (activityCode) => ({ activityCode, isGo: true }), stepsOf),
      onDataUpdate(updatedCode, before, data) {
        celebrateLevel(updatedCode, before, data);
        return data;
      },
    },
  });
}

RegisterActConfig(ActivityType.HonorOrder, { view: ActView303, rule: honorOrder(ActivityType.HonorOrder) });
RegisterActConfig(ActivityType.HonorOrderTask, {
  view: ActView303,
  rule: honorOrderTasks,
  host: ActivityType.HonorOrder,
});
