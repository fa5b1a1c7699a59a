import { TimerManager } from '#core/utils/time/TimerManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { addActivityButton } from '#module/activity/activityButtons';
import { HANDUP_BTN_GROUP_CONFIG as groups } from '#module/hangup/HangUpToolsBtnConfig';
import { BTN_ID } from '#module/main/MainBtnConfig';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { runningGifts, timedGifts } from '#rules/activities/timedGifts';

/** Adds a button to the right side of the main screen, next to that of the Thank-You Packs. */
function addToRightSide(id: BTN_ID): void {
  const { RIGHT } = groups;
  if (RIGHT.includes(id)) return;
  const at = RIGHT.indexOf(BTN_ID.Activity2) + 1;
  groups.RIGHT = [...RIGHT.slice(0, at), id, ...RIGHT.slice(at)];
}

// The gifts for milestones open by themselves only once. After that this button leads to them.
addActivityButton(BTN_ID.Activity90, ActivityType.TriggerGifts, {
  label: '成长礼包',
  icon: 'icon/seedling',
  noticeType: 0,
});
addToRightSide(BTN_ID.Activity90);

/** Adds a button for the first of a newcomer's current gifts. Each gift has a button of its own. */
export function addGiftButton(code: number): void {
  const part = ActivityModule.Ins.read(code, timedGifts);
  if (!part) return;
  const now = () => TimerManager.getServerTime();
  const labelOf = (gift: number) => part.config.find(({ code }) => code === gift)?.label;
  const gift = runningGifts(part.data, now()).find(({ code }) => labelOf(code) !== undefined);
  if (!gift) return;
  const { code: giftCode, end } = gift;
  const id: BTN_ID = BTN_ID.Activity16 + giftCode;
  addActivityButton(id, code, {
    name: `Activity16_${giftCode}`,
    noticeType: 0,
    icon: ResPathUtils.getActivityEntranceIconPath('common_icon_flfd'),
    label: labelOf(giftCode) ?? '',
    isOpenFunc() {
      const data = ActivityModule.Ins.read(code, timedGifts)?.data;
      return !!data && runningGifts(data, now()).some((running) => running.code === giftCode);
    },
    clickFunc: () => ActivityModule.Ins.openViewByCode(code, { giftCode }),
    timerFunc: () => end - now(),
  });
  addToRightSide(id);
}
