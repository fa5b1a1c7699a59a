import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { marketDot } from '#module/activity/market';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { floorChallenge } from '#rules/activities/floors';
import { lightGrid } from '#rules/activities/lightGrid';
import { isMazeDone, maze, stepCost, stepItem } from '#rules/activities/maze';
import { ActView348, ActView356, ActView8027, ActViewPVEBarrier } from './views';

const steps = paidTurns(ActivityType.NewMagpie, maze, (config) => {
  const item = stepItem(config);
  return item ? [item] : [];
});

RegisterActConfig(ActivityType.NewMagpie, {
  ...steps,
  view: ActView348,
  // The activity's shop may have something free.
  setNoticeTree: (code) => NoticeMgr.Ins.setChildType(NoticeType.makeActivityType(code), marketDot(code)),
  moduleInfo: {
    ...steps.moduleInfo,
    noticeFunc(code) {
      const part = ActivityModule.Ins.read(code, maze);
      if (!part) return false;
      const cost = isMazeDone(part.data) ? undefined : stepCost(part.config, part.data.chapter);
      return cost !== undefined && EntityDataLoader.Ins.checkEnough([cost]);
    },
  },
});
RegisterActConfig(ActivityType.IWD_LightGrid, {
  ...paidTurns(ActivityType.IWD_LightGrid, lightGrid, ({ price }) => price.slice(0, 1)),
  view: ActView356,
});
RegisterActConfig(ActivityType.ExtremeBattle, { view: ActViewPVEBarrier, rule: floorChallenge });
RegisterActConfig(ActivityType.LanternExtremeBattle, { view: ActView8027, rule: floorChallenge });
