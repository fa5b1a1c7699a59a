import { RowState } from '#component/ui/row/RowState';
import { TaskRow } from '#component/ui/row/TaskRow';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIMgr } from '#framework/view/UIMgr';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { isRankTask } from '#rules/growth/tasks';
import { i18n } from '#runtime/i18n';
import { TaskModule } from '../TaskModule';
import type { TaskVO } from '../Vos/TaskVO';
import { TaskView } from '../views';

export interface TaskItemVo {
  /** The task's code, by which its row keeps its cell. */
  readonly alterOptiId: number;
  readonly taskVo: TaskVO;
  /** Whether the row also shows the points; only for achievements. */
  readonly isShowBaseItem: boolean;
}

/** Sorts tasks: those with a reward to claim first, claimed ones last. */
export function inOrder(tasks: readonly TaskVO[]): TaskVO[] {
  const rank = ({ isTarget, isDone }: TaskVO) => (isTarget ? 2 : isDone ? 0 : 1);
  return [...tasks].sort((a, b) => rank(a) - rank(b) || a.code - b.code);
}

/** Row of a task. Its button claims the reward, or opens the feature where the task can be done. */
export class TaskItem extends BaseItemRender<TaskItemVo> {
  private readonly ui = this.parts({ row: TaskRow });

  override dataChanged(): void {
    const { taskVo, isShowBaseItem } = this.data;
    const { config, isTarget, isDone, key, target } = taskVo;
    if (!config) return;
    const things = [...(config.rewards?.entites ?? [])];
    // The rewards of achievements start with the thing, those of other tasks with the points.
    const [reward, points] = isShowBaseItem ? things : [...things].reverse();
    const isRank = isRankTask(config.subType);
    const hasAction = config.jumpModule || config.subType === TaskDeed.FriendShare;
    const note = isShowBaseItem && points ? `\n${i18n('成就积分 +${0}', points.num)}` : '';
    this.ui.row.data = {
      state: isTarget ? RowState.Done : isDone ? RowState.Ready : RowState.Open,
      words: isTarget ? config.desc : config.desc + note,
      reward,
      value: isRank ? Number(isDone) : key,
      most: isRank ? 1 : target,
      note: isTarget ? i18n('奖励已领取') : undefined,
      onTap: isDone || hasAction ? () => this.handleTap() : undefined,
    };
  }

  private handleTap(): void {
    const { config, isTarget, isDone } = this.data.taskVo;
    if (!config || isTarget) return;
    if (isDone) TaskModule.Ins.GetTaskReward(config.type, config.code);
    else if (config.subType === TaskDeed.FriendShare) TaskModule.Ins.shareWithFriends();
    else if (config.jumpModule && UnlockMgr.Ins.checkPass(config.jumpModule, true).allow) {
      UIMgr.Ins.close(TaskView);
      JumpMgr.Ins.jumpTo(config.jumpModule);
    }
  }
}
