import { type ACTIVITY_ENTRANCE, ACTIVITY_ENTRANCE_MODULE } from '#core/constant/gameCodes';
import { TimerManager } from '#core/utils/time/TimerManager';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addMainButton, type BTN_ID, type BtnRow, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityModule } from './ActivityModule';
import { ActEntranceView } from './views';

type Face = Partial<BtnRow>;

/** Seconds of the longest countdown. Activities that end later show none. */
const MAX_COUNTDOWN = 365 * 86400;

/** Returns the seconds for a button's countdown, or undefined if it shows none. */
export function timeLeft(end: number): number | undefined {
  const left = end - TimerManager.getServerTime();
  return left > 0 && left < MAX_COUNTDOWN ? left : undefined;
}

/** Adds an activity's own button to the main screen. It shows while the activity runs, with red dot and countdown. */
export function addActivityButton(id: BTN_ID, code: number, face: Face): void {
  addMainButton(id, {
    buttonType: BUTTON_TYPE.ICON_WITH_TIME,
    noticeType: NoticeType.makeActivityType(code),
    isOpenFunc: () => ActivityModule.Ins.isOpen(code),
    clickFunc: () => ActivityModule.Ins.openViewByCode(code),
    timerFunc: () => timeLeft(ActivityModule.Ins.getActivityEndDt(code)),
    ...face,
  });
}

/** Adds an entrance's button to the main screen. It shows while one of the entrance's activities runs. */
export function addEntranceButton(id: BTN_ID, entrance: ACTIVITY_ENTRANCE, face: Face): void {
  addMainButton(id, {
    buttonType: BUTTON_TYPE.ICON_WITH_TIME,
    noticeType: NoticeType.ACTIVITY_ERANCE[entrance],
    unlockModule: ACTIVITY_ENTRANCE_MODULE[entrance],
    isOpenFunc: () => ActivityModule.Ins.getActivityImgByEntrance_open(entrance),
    clickFunc: () => UIMgr.Ins.open(ActEntranceView, UILayerType.View, { entrance }),
    timerFunc: () => timeLeft(ActivityModule.Ins.getEntranceEndDt(entrance)),
    ...face,
  });
}
