import { REWARD_STATUS } from '#core/constant/gameCodes';
import { PopMgr } from '#framework/view/PopMgr';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { timesOf, wishGifts } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { buyGift, priceWords } from '../selling';

const { AVAILABLE, CANBUY, HASBUY, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** Wishes: packs for sale, and below them gifts for the total sum paid during the activity. */
export class ActView130 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    const part = this.act.read(wishGifts);
    if (!part) return [];
    const { packs, goals } = part.config;
    const { giftTargeted, amount, rechargeTargeted } = part.data;
    const packRows = packs.map(({ code: id, goods, gifts: rewards, most: max }): ActivityRow => {
      const key = timesOf(giftTargeted, id);
      return {
        activityCode: this.code,
        id,
        alterOptiId: `pack ${id}`,
        rewards,
        key,
        max,
        ext: goods,
        title: priceWords(this.act, goods, '${0}元礼包'),
        ...(key >= max ? { status: HASBUY } : { status: CANBUY, btnLabel: priceWords(this.act, goods) }),
        btnFunc: (row) => this.buyPack(row),
      };
    });
    const goalRows = goals.map(({ yuan, gifts: rewards }): ActivityRow => {
      const status = rechargeTargeted.includes(yuan) ? RECEIVED : amount >= yuan ? AVAILABLE : UNAVAILABLE;
      return {
        activityCode: this.code,
        id: yuan,
        alterOptiId: `goal ${yuan}`,
        title: i18n('累充${0}元', yuan),
        rewards,
        status,
        key: amount,
        max: yuan,
        btnFunc: (row) => this.claimGoal(row),
      };
    });
    return [...packRows.sort(byStatus), ...goalRows.sort(byStatus)];
  }

  private buyPack({ id, ext, status }: ActivityRow): void {
    if (status === HASBUY) PopMgr.Ins.show(i18n('已购买'));
    else buyGift(this.act, Number(ext), id ?? 0);
  }

  private claimGoal({ id, status }: ActivityRow): void {
    if (status === AVAILABLE) this.act.claim({ id });
    else PopMgr.Ins.show(i18n(status === RECEIVED ? '已购买' : '累充金额不足'));
  }
}
