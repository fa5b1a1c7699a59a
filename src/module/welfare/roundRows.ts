import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import type { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { readRound, taskRounds } from '#rules/activities/taskRounds';
import { i18n } from '#runtime/i18n';
import { statuses } from './states';

/**
 * Returns the tasks of the current round, and fills the line above the list: with the number of completed rounds, or if
 * there is only one round, with how much the player has of the items that the tasks are about. `inSteps`: shows the
 * next few rounds as the goal, instead of all.
 */
export function roundRows(act: ScreenAct, view: ActCommonListView, inSteps = false): ActivityRow[] {
  const part = act.read(taskRounds);
  if (!part) return [];
  const { rounds, things, shownRounds: step } = part.config;
  const { done, tasks } = readRound(part.config, part.data);
  if (rounds > 1) {
    const next = inSteps && step ? (Math.floor(done / step) + 1) * step : rounds;
    view.updateRounds(done, Math.min(rounds, next));
  } else {
    const loaders = things.flatMap(
      ([type, code]) => EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code) ?? [],
    );
    const [a, b] = loaders;
    if (loaders.length === 1) view.updateItemOneShow(a);
    else if (loaders.length === 2) view.updateItemsShow(a, b);
  }
  return tasks
    .map(({ code, title, gift, progress, goal, state }): ActivityRow => {
      const count = state === 'claimed' ? {} : { key: progress, max: goal };
      return {
        activityCode: act.code,
        id: code,
        alterOptiId: code,
        title: i18n(title || '未配置标题'),
        ...count,
        rewards: gift,
        status: statuses[state],
        btnFunc: (row) => view.onBtnTap(row),
      };
    })
    .sort(byStatus);
}
