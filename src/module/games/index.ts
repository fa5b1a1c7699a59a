import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { ActView20 } from '#module/welfare/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { jars } from '#rules/activities/jars';
import { dailyRuns, jumpRuns } from '#rules/activities/skillRuns';
import { taskRounds } from '#rules/activities/taskRounds';
import { type FestivalButton, lanternButtons, moonButtons } from './festivals';
import { ActView71, ActView340, ActView1340, ActView3071, ActView6017, FlyMoonView } from './views';

/** Makes the red dot of a festival's entrance shine for all activities of its screen. */
const joinDots = (dot: number, buttons: readonly FestivalButton[]) =>
  NoticeMgr.Ins.setChildType(
    dot,
    buttons.map(({ code }) => NoticeType.makeActivityType(code)),
  );

RegisterActConfig(ActivityType.UltimateJump, { view: ActView71, rule: jumpRuns });
RegisterActConfig(ActivityType.BirdieJump, {
  typeCode: ActivityType.UltimateJump,
  view: ActView3071,
  rule: dailyRuns,
});

// These activities open from the screens of their festivals.
RegisterActConfig(ActivityType.FairyFlying, {
  view: FlyMoonView,
  rule: dailyRuns,
  setNoticeTree: () => joinDots(NoticeType.ACT_MIDAUTUMN_ENTRANCE, moonButtons),
});
RegisterActConfig(ActivityType.Activity6017, {
  view: ActView6017,
  rule: dailyRuns,
  setNoticeTree: () => joinDots(NoticeType.ACT_LANTERN_ENTRANCE, lanternButtons),
});
RegisterActConfig(ActivityType.LanternCommonTask, { view: ActView20, rule: taskRounds });

for (const [code, view] of [
  [ActivityType.NanGuaDeng, ActView340],
  [ActivityType.LanternKnockCan, ActView1340],
] as const)
  RegisterActConfig(code, {
    view,
    ...paidTurns(code, jars, ({ price }) => price),
    // The activity's shop may have something free.
    setNoticeTree() {
      const { shop } = jars.config(ActivityModule.Ins.lastInfo(code)?.config);
      if (shop)
        NoticeMgr.Ins.setChildType(NoticeType.makeActivityType(code), NoticeType.makeActivityType(shop));
    },
  });
