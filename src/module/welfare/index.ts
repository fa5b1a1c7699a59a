import { TimerManager } from '#core/utils/time/TimerManager';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { PlayerModule } from '#module/player/PlayerModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { dueIn } from '#rules/activities/activityRule';
import { bounty } from '#rules/activities/bounty';
import { firstRecharge } from '#rules/activities/firstRecharge';
import { jigsaw } from '#rules/activities/jigsaw';
import { loginDays } from '#rules/activities/loginDays';
import { openServerRecharge } from '#rules/activities/openServerRecharge';
import { phoneGift } from '#rules/activities/phoneGift';
import { rechargeDays } from '#rules/activities/rechargeDays';
import { sevenDays } from '#rules/activities/sevenDays';
import { signIn } from '#rules/activities/signIn';
import { taskRounds } from '#rules/activities/taskRounds';
import { currentTrailer } from './currentTrailer';
import { rechargeDaysOf } from './rechargeDaysOf';
import {
  ActView3,
  ActView7,
  ActView8,
  ActView10,
  ActView12,
  ActView14,
  ActView20,
  ActView21,
  ActView34,
  ActView40,
  ActView52,
  ActView68,
  ActView346,
  ActView350,
  ActView352,
  ActView352JumpView,
} from './views';

RegisterActConfig(ActivityType.FirstRecharge, { view: ActView3, rule: firstRecharge });
RegisterActConfig(ActivityType.RechargeTargetDay, {
  view: ActView7,
  rule: rechargeDays,
  moduleInfo: {
    noticeFunc: (code) => dueIn(rechargeDays, rechargeDaysOf(code)).length > 0,
  },
});
RegisterActConfig(ActivityType.DailySignIn, { view: ActView8, rule: signIn });
RegisterActConfig(ActivityType.FlashCapsuleHigh, { view: ActView10, rule: taskRounds });
RegisterActConfig(ActivityType.SevenLoginDay, { view: ActView12, rule: sevenDays });
RegisterActConfig(ActivityType.MonthCommonTask, { view: ActView10, rule: taskRounds });
RegisterActConfig(ActivityType.Redeem, { view: ActView14 });
RegisterActConfig(ActivityType.DailyCommonTask, { view: ActView20, rule: taskRounds });
RegisterActConfig(ActivityType.UserNameRecharge, {
  view: ActView21,
  rule: phoneGift,
  moduleInfo: {
    // `PlayerModule` is the first to know whether a phone is bound.
    noticeFunc(code) {
      const part = ActivityModule.Ins.read(code, phoneGift);
      return !!part && PlayerModule.Ins.hasBindPhone && !part.data.targeted.includes(part.config.gift.code);
    },
  },
});
RegisterActConfig(ActivityType.ActivityPreview, {
  view: ActView34,
  moduleInfo: {
    isOpen: () => currentTrailer().left !== undefined,
    getEndDt: () => TimerManager.getServerTime() + (currentTrailer().left ?? 0),
  },
});
RegisterActConfig(ActivityType.DailyCommonTask2, { view: ActView40, rule: taskRounds });
RegisterActConfig(ActivityType.OpenServerRecharge, { view: ActView52, rule: openServerRecharge });
RegisterActConfig(ActivityType.DailyLogin, { view: ActView68, rule: loginDays });
RegisterActConfig(ActivityType.SdBlessing, { view: ActView346, rule: jigsaw });
RegisterActConfig(ActivityType.SpringFestivalRedpacket, { view: ActView350, rule: loginDays });
RegisterActConfig(ActivityType.ConsumerReward, {
  view: ActView352,
  rule: bounty,
  moduleInfo: {
    afterDataUpdate(code) {
      const isUndecided = () => !bounty.data(ActivityModule.Ins.getData(code)).consumerRewardType;
      if (isUndecided())
        ActivityModule.Ins.showOnce(ActView352JumpView, code, code, ActView352JumpView.name, isUndecided);
    },
  },
});
