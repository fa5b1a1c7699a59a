import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { paidTurns } from '#module/activity/paidTurns';
import { NoticeType } from '#module/notice/NoticeType';
import { ActView20 } from '#module/welfare/views';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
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

RegisterActConfig(Activity.UltimateJump, { view: ActView71, rule: jumpRuns });
RegisterActConfig(Activity.BirdieJump, {
  ...{ typeCode: Activity.UltimateJump, view: ActView3071, rule: dailyRuns },
});

// They open from their festivals' own screens.
RegisterActConfig(Activity.FairyFlying, {
  ...{ view: FlyMoonView, rule: dailyRuns },
  setNoticeTree: () => gather(NoticeType.ACT_MIDAUTUMN_ENTRANCE, moonWays),
});
RegisterActConfig(Activity.Activity6017, {
  ...{ view: ActView6017, rule: dailyRuns },
  setNoticeTree: () => gather(NoticeType.ACT_LANTERN_ENTRANCE, lanternWays),
});
RegisterActConfig(Activity.LanternCommonTask, { view: ActView20, rule: taskRounds });

for (const [code, view] of [
  [Activity.NanGuaDeng, ActView340],
  [Activity.LanternKnockCan, ActView1340],
] as const)
  RegisterActConfig(code, { view, ...paidTurns(code, jars, (config) => config[6]) });
