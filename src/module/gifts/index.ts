import { TimerManager } from '#core/utils/time/TimerManager';
import { type ActModuleInfo, RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { GiftTrigger } from '#proxy/proto/CommonProto';
import type { ActivityRule } from '#rules/activities/activityRule';
import { dayDeals } from '#rules/activities/dayDeals';
import { firstPack, firstPackDays } from '#rules/activities/firstPack';
import { limitedGifts, wishGifts } from '#rules/activities/giftLists';
import { growthGifts, runningGrowth } from '#rules/activities/growthGifts';
import { runningStageGifts, stageGifts } from '#rules/activities/stageGifts';
import { giftChain, luckyEnds, luckyGift, runningGifts, timedGifts } from '#rules/activities/timedGifts';
import { clock } from '#runtime/Clock';
import { addGiftButton } from './mainButtons';
import {
  ActView2,
  ActView6,
  ActView16,
  ActView32,
  ActView41,
  ActView90,
  ActView130,
  ActView334,
  ActView341,
  ActView345,
  ActView1016,
  ActView2016,
  ActView7006,
} from './views';

const now = () => TimerManager.getServerTime();

RegisterActConfig(ActivityType.TimeLimitGift, { view: ActView6, rule: limitedGifts });
RegisterActConfig(ActivityType.LanternTimeLimitGift, { view: ActView41, rule: limitedGifts });
RegisterActConfig(ActivityType.TimeLimitGift7006, { view: ActView7006, rule: limitedGifts });
RegisterActConfig(ActivityType.WishGifts, { view: ActView130, rule: wishGifts });

/** Hooks of an activity that is open while it has gifts for sale. `endsOf` returns the end times of all. */
function whileSelling<C, D>(
  rule: ActivityRule<C, D>,
  endsOf: (config: C, data: D) => readonly number[],
): ActModuleInfo {
  const ends = (code: number) => {
    const part = ActivityModule.Ins.read(code, rule);
    return part ? endsOf(part.config, part.data) : [];
  };
  return {
    isOpen: (code) => ends(code).length > 0,
    getEndDt: (code) => (ends(code).length ? Math.min(...ends(code)) : 0),
  };
}

const timedGiftHooks = whileSelling(timedGifts, (_, data) => runningGifts(data, now()).map(({ end }) => end));
RegisterActConfig(ActivityType.NewRole, {
  view: ActView16,
  rule: timedGifts,
  moduleInfo: {
    ...timedGiftHooks,
    afterDataUpdate(code) {
      const data = ActivityModule.Ins.read(code, timedGifts)?.data;
      const [{ code: giftCode } = {}] = data ? runningGifts(data, now()) : [];
      // On a new day all data are sent again, which doesn't mean a new gift.
      if (giftCode && !ActivityModule.Ins.onNewDayGettingData) {
        ActivityModule.Ins.openOnce(code, giftCode, { giftCode });
      }
      addGiftButton(code);
    },
  },
});
RegisterActConfig(ActivityType.NewRole1016, {
  view: ActView1016,
  rule: timedGifts,
  moduleInfo: timedGiftHooks,
});
RegisterActConfig(ActivityType.LanternNewRole, {
  view: ActView2016,
  rule: timedGifts,
  moduleInfo: timedGiftHooks,
});
RegisterActConfig(ActivityType.NoRechargeGift, {
  view: ActView32,
  rule: luckyGift,
  moduleInfo: whileSelling(luckyGift, (_, data) => luckyEnds(data, now())),
});

const hasNextGift = (code: number) => {
  const part = ActivityModule.Ins.read(code, giftChain);
  return !!part && part.data.targeted.length < part.config.length;
};
RegisterActConfig(ActivityType.CareerGift, {
  view: ActView2,
  rule: giftChain,
  moduleInfo: { isOpen: hasNextGift },
});
RegisterActConfig(ActivityType.SmallGift, { view: ActView341, rule: dayDeals });

RegisterActConfig(ActivityType.TriggerGifts, {
  view: ActView90,
  rule: growthGifts,
  moduleInfo: {
    ...whileSelling(growthGifts, (config, data) =>
      runningGrowth(config, data, now()).map(({ endDt }) => endDt),
    ),
    afterDataUpdate(code) {
      const part = ActivityModule.Ins.read(code, growthGifts);
      if (!part) return;
      const running = runningGrowth(part.config, part.data, now()).map(({ gift }) => gift);
      const uuidsOf = (isHero: boolean) =>
        running.flatMap(({ uuid, triggerType }) =>
          (triggerType === GiftTrigger.HeroUpStar) === isHero ? uuid : [],
        );
      ActivityModule.Ins.addTriggerGiftsHero(uuidsOf(true));
      ActivityModule.Ins.addTriggerGiftsPlayerlevel(uuidsOf(false));
      if (ActivityModule.Ins.needShowTriggerGifts())
        ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.SHOW_TRIGGER_GIFT);
    },
  },
});
RegisterActConfig(ActivityType.PassGift, {
  view: ActView334,
  rule: stageGifts,
  moduleInfo: {
    ...whileSelling(stageGifts, (config, data) =>
      runningStageGifts(config, data, now()).map(({ endDt }) => endDt),
    ),
    afterDataUpdate(code) {
      const part = ActivityModule.Ins.read(code, stageGifts);
      const [gift] = part ? runningStageGifts(part.config, part.data, now()) : [];
      if (gift) ActivityModule.Ins.openOnce(code, `${gift.code}_${gift.endDt}`, { giftCode: gift.code });
    },
  },
});

let nextDayTimer = 0;
/** Updates the red dot when the pack's next day begins: at the hour of the purchase, without news from the server. */
function watchNextDay(code: number): void {
  clock.cancel(nextDayTimer);
  const { lDt = 0 } = ActivityModule.Ins.read(code, firstPack)?.data ?? {};
  if (!lDt) return;
  ActivityModule.Ins.updateDot(code);
  const DAY = 86_400;
  // Repeated, as the server may have set the client's clock back meanwhile, so that the day has not begun yet.
  nextDayTimer = clock.after(DAY - ((now() - lDt - 1) % DAY), () => watchNextDay(code));
}
RegisterActConfig(ActivityType.Newfirstrecharge, {
  view: ActView345,
  rule: firstPack,
  moduleInfo: {
    noticeFunc(code) {
      const part = ActivityModule.Ins.read(code, firstPack);
      const days = part ? firstPackDays(part.config, part.data, now()) : [];
      return days.some(({ isOpen, isClaimed }) => isOpen && !isClaimed);
    },
    afterDataUpdate: watchNextDay,
  },
});
