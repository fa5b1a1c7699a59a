import { type ACTIVITY_ENTRANCE, ACTIVITY_ENTRANCE_MODULE } from '#core/constant/gameCodes';
import { TimerManager } from '#core/utils/time/TimerManager';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { addMainButton, type BTN_ID, type BtnRow, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityModule } from './ActivityModule';
import { ActEntranceView } from './views';

type Face = Partial<BtnRow>;

/** Longer than anybody waits: what ends so late shows no clock. */
const YEAR = 365 * 86400;

/** Seconds for a clock to show; nothing where none belongs. */
export function timeLeft(end: number): number | undefined {
  const left = end - TimerManager.getServerTime();
  return left > 0 && left < YEAR ? left : undefined;
}

/** A button of an activity's own on the main screen: there while it runs, with its red dot and the time left. */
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

/** The button of an entrance: there while one of its activities runs. */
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
