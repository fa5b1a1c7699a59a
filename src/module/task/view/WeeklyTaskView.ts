import { TaskType } from '#proxy/proto/TaskProto';
import { ScorePage } from './ScorePage';

export class WeeklyTaskView extends ScorePage {
  override skinName = 'task/prefabs/view/weekly_task_view';
  protected readonly type = TaskType.Week;
}
