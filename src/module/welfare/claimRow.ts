import { REWARD_STATUS } from '#core/constant/gameCodes';
import { PopMgr } from '#framework/view/PopMgr';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { i18n } from '#runtime/i18n';

/** Handles a tap on a row's button: claims the gift, or says why it can't be claimed. */
export function claimRow(act: ScreenAct, { id, status }: ActivityRow, notReadyMessage = '未满足条件'): void {
  if (status === REWARD_STATUS.AVAILABLE) act.claim({ code: id });
  else PopMgr.Ins.show(i18n(status === REWARD_STATUS.RECEIVED ? '已领取' : notReadyMessage));
}
