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
import { celebrateLevel, passHooks } from './invitations';
import { floorsPassed, stageReached } from './progress';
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

function stageStepsOf(code: number): readonly PassStep[] {
  const data = ActivityModule.Ins.read(code, stageOrder)?.data;
  return data ? stageSteps(data, stageReached(data)) : [];
}

function floorStepsOf(code: number): readonly PassStep[] {
  const part = ActivityModule.Ins.read(code, floorOrder);
  if (!part) return [];
  const { config, data } = part;
  return floorSteps(currentOrder(config, data.orderCode), data, floorsPassed(data));
}

/** Links the pass's red dot to another one, such as that of the arena. */
const linkingTo = (dot: number) => (code: number) =>
  NoticeMgr.Ins.setChildType(dot, NoticeType.makeActivityType(code));

RegisterActConfig(ActivityType.HangUpSystemWarOrder, {
  view: ActView5,
  rule: stageOrder,
  setNoticeTree: linkingTo(NoticeType.Act5_Entrance),
  moduleInfo: passHooks(ActView5Jump, (activityCode) => ({ activityCode }), stageStepsOf),
});

RegisterActConfig(ActivityType.ChampionWarOrder, {
  view: ActView26,
  rule: floorOrder,
  setNoticeTree: linkingTo(NoticeType.Champion),
  moduleInfo: passHooks(ActView26RewardView, (activityCode) => ({ activityCode }), floorStepsOf),
});

for (const [code, dot] of [
  [ActivityType.ModuleWarOrder, NoticeType.ArenaMain],
  [ActivityType.TrialBossOrder, NoticeType.trailBoss],
]) {
  const moduleInfo = passHooks(ActView33RewardView, (activityCode) => ({ activityCode, tip: true }), stepsOf);
  const setNoticeTree = linkingTo(dot);
  RegisterActConfig(code, { view: ActView33, rule: levelOrder, moduleInfo, setNoticeTree });
}

for (const code of [ActivityType.ExperienceWarOrder, ActivityType.ExperienceWarOrder2]) {
  RegisterActConfig(code, {
    view: ActView123,
    rule: levelOrder,
    moduleInfo: {
      ...passHooks(ActView123RewardView, (activityCode) => ({ activityCode, isGo: true }), stepsOf),
      onDataUpdate(updatedCode, before, data) {
        celebrateLevel(updatedCode, before, data);
        return data;
      },
    },
  });
}

RegisterActConfig(ActivityType.HonorOrder, {
  view: ActView303,
  rule: honorOrder(ActivityType.HonorOrder),
  tabDot: NoticeType.getId('HonorOrderLevels'),
});
RegisterActConfig(ActivityType.HonorOrderTask, {
  view: ActView303,
  rule: honorOrderTasks,
  host: ActivityType.HonorOrder,
});
