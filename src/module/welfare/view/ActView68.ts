import { REWARD_STATUS } from '#core/constant/gameCodes';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListPanel } from '#module/activity/view/ActCommonListPanel';
import { loginDays } from '#rules/activities/loginDays';
import { i18n } from '#runtime/i18n';
import { claimRow } from '../claimRow';

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;

/** Lanterns: a gift for each day on which the player logs in. */
export class ActView68 extends ActCommonListPanel {
  override getDataList(): ActivityRow[] {
    const part = this.act.read(loginDays);
    if (!part) return [];
    const { config: days, data } = part;
    const statusOf = (id: number, day: number) => {
      if (data.targeted.includes(id)) return RECEIVED;
      return day <= data.curDay ? AVAILABLE : UNAVAILABLE;
    };
    return days
      .map(
        ({ code: id, day, gifts: rewards }): ActivityRow => ({
          activityCode: this.code,
          id: day,
          alterOptiId: day,
          title: i18n('第${0}天可领', day),
          rewards,
          key: Math.min(data.curDay, days.length),
          max: days.length,
          status: statusOf(id, day),
          btnFunc: (row) => this.onBtnTap(row),
        }),
      )
      .sort(byStatus);
  }

  override onBtnTap(row: ActivityRow): void {
    claimRow(this.act, row);
  }
}
