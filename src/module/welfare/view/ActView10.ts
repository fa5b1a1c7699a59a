import { REWARD_STATUS } from '#core/constant/gameCodes';
import { i18n } from '#framework/runtime/i18n';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { readRound, taskRounds } from '#rules/activities/taskRounds';

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
const statuses = { ready: AVAILABLE, open: UNAVAILABLE, claimed: RECEIVED };

/** Tasks in rounds. */
export class ActView10 extends ActCommonListView {
  override getDataList(): ActivityRow[] {
    const part = this.act.read(taskRounds);
    if (!part) return [];
    const [rounds, , things, step] = part.config;
    const { done, tasks } = readRound(part.config, part.data);
    if (rounds > 1)
      this.updateRounds(done, step ? Math.min(rounds, (Math.floor(done / step) + 1) * step) : rounds);
    else {
      const [a, b] = things.flatMap(
        ([type, code]) => EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code) ?? [],
      );
      if (a && b) this.updateItemsShow(a, b);
      else if (a) this.updateItemOneShow(a);
    }
    return tasks
      .map(({ code, title, gift, progress, goal, state }): ActivityRow => {
        const count = state === 'claimed' ? {} : { key: progress, max: goal };
        return {
          ...{ activityCode: this.code, id: code, title: title ? i18n(title) : i18n('未配置标题') },
          ...{ ...count, rewards: gift, status: statuses[state], btnFunc: (row) => this.onBtnTap(row) },
        };
      })
      .sort((a, b) => a.status - b.status || Number(a.id) - Number(b.id));
  }

  override onBtnTap({ id, status }: ActivityRow): void {
    if (status === AVAILABLE) this.act.claim({ code: id });
    else PopMgr.Ins.show(i18n(status === RECEIVED ? '已领取' : '未满足条件'));
  }
}
