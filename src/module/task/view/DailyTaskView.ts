import { TaskType } from '#proxy/proto/TaskProto';
import { ScorePage } from './ScorePage';

export class DailyTaskView extends ScorePage {
  override skinName = 'task/prefabs/view/daily_task_view';
  protected readonly type = TaskType.Daily;
}
