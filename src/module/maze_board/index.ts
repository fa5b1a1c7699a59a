import { ActivityElementLO } from '#config/table/activities';
import { readJson } from '#framework/runtime/readJson';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { floorChallenge } from '#rules/activities/floors';
import { lightGrid } from '#rules/activities/lightGrid';
import { isMazeDone, maze, stepCost, stepItem } from '#rules/activities/maze';
import { ActView348, ActView356, ActView8027, ActViewPVEBarrier } from './views';

const steps = paidTurns(Activity.NewMagpie, maze, (config) => {
  const item = stepItem(config);
  return item ? [item] : [];
});

/** The market on the way has something free. */
function check28Notice(code: number): boolean {
  const market = Number(readJson(ActivityElementLO.get(code)?.element)) || 0;
  return market > 0 && NoticeMgr.Ins.isNoticeShow(NoticeType.makeActivityType(market));
}

RegisterActConfig(Activity.NewMagpie, {
  ...{ ...steps, view: ActView348 },
  moduleInfo: {
    ...steps.moduleInfo,
    noticeFunc(code) {
      const part = ActivityModule.Ins.read(code, maze);
      if (!part) return false;
      if (check28Notice(code)) return true;
      const cost = isMazeDone(part.data) ? undefined : stepCost(part.config, part.data.chapter);
      return cost !== undefined && EntityDataLoader.Ins.checkEnough([cost]);
    },
  },
});
RegisterActConfig(Activity.IWD_LightGrid, {
  ...paidTurns(Activity.IWD_LightGrid, lightGrid, ({ 6: once }) => once.slice(0, 1)),
  view: ActView356,
});
RegisterActConfig(Activity.ExtremeBattle, { view: ActViewPVEBarrier, rule: floorChallenge });
RegisterActConfig(Activity.LanternExtremeBattle, { view: ActView8027, rule: floorChallenge });
