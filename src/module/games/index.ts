import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { ActView20 } from '#module/welfare/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { jars } from '#rules/activities/jars';
import { dailyRuns, jumpRuns } from '#rules/activities/skillRuns';
import { taskRounds } from '#rules/activities/taskRounds';
import { type FestivalWay, lanternWays, moonWays } from './festivals';
import { ActView71, ActView340, ActView1340, ActView3071, ActView6017, FlyMoonView } from './views';

/** A festival's button has the dots of all that waits behind it. */
const gather = (dot: number, ways: readonly FestivalWay[]) =>
  NoticeMgr.Ins.setChildType(
    dot,
    ways.map(({ code }) => NoticeType.makeActivityType(code)),
  );

RegisterActConfig(ActivityType.UltimateJump, { view: ActView71, rule: jumpRuns });
RegisterActConfig(ActivityType.BirdieJump, {
  typeCode: ActivityType.UltimateJump,
  view: ActView3071,
  rule: dailyRuns,
});

// They open from their festivals' own screens.
RegisterActConfig(ActivityType.FairyFlying, {
  view: FlyMoonView,
  rule: dailyRuns,
  setNoticeTree: () => gather(NoticeType.ACT_MIDAUTUMN_ENTRANCE, moonWays),
});
RegisterActConfig(ActivityType.Activity6017, {
  view: ActView6017,
  rule: dailyRuns,
  setNoticeTree: () => gather(NoticeType.ACT_LANTERN_ENTRANCE, lanternWays),
});
RegisterActConfig(ActivityType.LanternCommonTask, { view: ActView20, rule: taskRounds });

for (const [code, view] of [
  [ActivityType.NanGuaDeng, ActView340],
  [ActivityType.LanternKnockCan, ActView1340],
] as const)
  RegisterActConfig(code, { view, ...paidTurns(code, jars, ({ price }) => price) });
