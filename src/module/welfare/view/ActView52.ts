import { REWARD_STATUS } from '#core/constant/gameCodes';
import { JumpMgr } from '#framework/service/JumpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { Feature } from '#proxy/proto/CommonProto';
import { openServerRecharge, shownGifts, sumGiftState } from '#rules/activities/openServerRecharge';
import { i18n } from '#runtime/i18n';

const { AVAILABLE, GO_RECHARGE, RECEIVED } = REWARD_STATUS;
const statuses = { ready: AVAILABLE, open: GO_RECHARGE, claimed: RECEIVED };

/** Top-Ups: gifts for the sum paid in the first days of a server. */
export class ActView52 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    const part = this.act.read(openServerRecharge);
    if (!part) return [];
    const { config, data } = part;
    return shownGifts(config, data)
      .map((gift): ActivityRow => {
        const { code: id, yuan: sum, gifts: rewards } = gift;
        const title = sum ? i18n('累计充值 ${0}元可领取', sum) : i18n('免费领取');
        return {
          activityCode: this.code,
          id,
          alterOptiId: id,
          title,
          rewards,
          status: statuses[sumGiftState(gift, data)],
          ...(sum ? { key: data.amount, max: sum } : {}),
          btnFunc: (row) => this.onBtnTap(row),
        };
      })
      .sort(byStatus);
  }

  override onBtnTap({ id, status }: ActivityRow): void {
    if (status === AVAILABLE) this.act.claim({ id });
    else if (status === GO_RECHARGE) JumpMgr.Ins.jumpTo(Feature.Recharge);
    else PopMgr.Ins.show(i18n('已领取'));
  }
}
