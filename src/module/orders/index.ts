import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ChampionModule } from '#module/champion/ChampionModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { honorOrder, honorOrderTasks } from '#rules/activities/honorOrder';
import { flag, record } from '#rules/activities/reading';
import {
  currentOrder,
  floorOrder,
  floorSteps,
  levelOrder,
  levelSteps,
  type PassStep,
  passDue,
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

// The records of these two passes may lack the progress, or name it before the adventure and the tower know it.

function stageStepsOf(code: number): readonly PassStep[] {
  const data = ActivityModule.Ins.read(code, stageOrder)?.data;
  const { sectionId = 0 } = HangUpModule.Ins.challengeInfo ?? {};
  return data ? stageSteps(data, Math.max(sectionId, data.section)) : [];
}

function floorStepsOf(code: number): readonly PassStep[] {
  const part = ActivityModule.Ins.read(code, floorOrder);
  if (!part) return [];
  const { config, data } = part;
  // A locked tower has no store yet.
  const floors = UnlockMgr.Ins.checkPass(Feature.Champion).allow ? ChampionModule.Ins.passedFloors : 0;
  return floorSteps(currentOrder(config, data.orderCode), data, Math.max(floors, data.floors));
}

const purchase = record({ isPurchase: flag });

/** Red dot of a pass whose progress another feature knows. */
const dotFor = (steps: (code: number) => readonly PassStep[]) => (code: number) =>
  passDue(steps(code), purchase(ActivityModule.Ins.getData(code)).isPurchase).length > 0;

/** Links the pass's red dot to another one, such as that of the arena. */
const linkingTo = (dot: number) => (code: number) =>
  NoticeMgr.Ins.setChildType(dot, NoticeType.makeActivityType(code));

RegisterActConfig(ActivityType.HangUpSystemWarOrder, {
  view: ActView5,
  rule: stageOrder,
  setNoticeTree: linkingTo(NoticeType.Act5_Entrance),
  moduleInfo: {
    ...inviting(ActView5Jump, (activityCode) => ({ activityCode }), stageStepsOf),
    noticeFunc: dotFor(stageStepsOf),
  },
});

RegisterActConfig(ActivityType.ChampionWarOrder, {
  view: ActView26,
  rule: floorOrder,
  setNoticeTree: linkingTo(NoticeType.Champion),
  moduleInfo: {
    ...inviting(ActView26RewardView, (activityCode) => ({ activityCode }), floorStepsOf),
    noticeFunc: dotFor(floorStepsOf),
  },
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
