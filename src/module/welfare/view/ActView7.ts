import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { i18n } from '#runtime/i18n';
import { claimRow } from '../claimRow';
import { rechargeDaysOf } from '../rechargeDaysOf';
import { statuses } from '../states';

/** Gift Days: gifts for a number of days on which the player has paid something. */
export class ActView7 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    const part = rechargeDaysOf(this.code);
    if (!part) return [];
    const { goals } = part.config;
    const { day, targeted } = part.data;
    return goals
      .map(({ code: id, days, gifts: rewards }): ActivityRow => {
        const state = day < days ? 'open' : targeted.includes(id) ? 'claimed' : 'ready';
        return {
          activityCode: this.code,
          id,
          alterOptiId: id,
          title: i18n('累计充值${0}天', days),
          rewards,
          status: statuses[state],
          btnFunc: (row) => this.onBtnTap(row),
        };
      })
      .sort((a, b) => a.status - b.status);
  }

  override onBtnTap(row: ActivityRow): void {
    claimRow(this.act, row, '未完成');
  }
}
