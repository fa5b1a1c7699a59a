import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { TaskType } from '#proxy/proto/TaskProto';
import { i18n } from '#runtime/i18n';
import { PoolMgr } from '#runtime/PoolMgr';
import { TaskModule } from './TaskModule';
import { TaskPopType, TaskViewType } from './TaskModuleEventType';
import { TaskAchievePopInfoVo } from './Vos/TaskAchievePopInfoVo';
import * as views from './views';

export default samples(
  views,
  {
    TaskView: () => ({ task_view: TaskViewType.DailyTask }),
    TaskPopMsgView: () => {
      const [task] = TaskModule.Ins.tasksOf(TaskType.SecondAchievement);
      const goal = task?.target ?? 0;
      const words = {
        titleStr: i18n('成就任务'),
        descStr: task?.config?.desc ?? '',
        curValue: goal,
        maxValue: goal,
      };
      const toast = { ...words, popType: TaskPopType.Task, jumpCode: TaskViewType.Achievement };
      TaskModule.Ins.taskPopInfoQueue.add(Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), toast));
    },
  },
  { TaskPopMsgView: UILayerType.PopTip },
);
