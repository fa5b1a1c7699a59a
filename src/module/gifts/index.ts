import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { limitedGifts, wishGifts } from '#rules/activities/giftLists';
import { ActView6, ActView41, ActView130, ActView7006 } from './views';

/** Packs of a day, a week and a month stand behind tabs of one page, whose icon has the dot of all. */
const PACKS = [Activity.TimeLimitGift, 8006, 9006];

function hasFreePack(code: number): boolean {
  const part = ActivityModule.Ins.read(code, limitedGifts);
  return !!part && [...(limitedGifts.ready?.(part.config, part.data) ?? [])].length > 0;
}

RegisterActConfig(Activity.TimeLimitGift, {
  ...{ view: ActView6, rule: limitedGifts },
  moduleInfo: {
    noticeFunc: (code) => (code === PACKS[0] ? PACKS : [code]).some(hasFreePack),
    afterDataUpdate(code) {
      if (code !== PACKS[0]) ActivityModule.Ins.updateDot(PACKS[0]);
    },
  },
});
RegisterActConfig(Activity.LanternTimeLimitGift, { view: ActView41, rule: limitedGifts });
RegisterActConfig(Activity.TimeLimitGift7006, { view: ActView7006, rule: limitedGifts });
RegisterActConfig(Activity.WishGifts, { view: ActView130, rule: wishGifts });
