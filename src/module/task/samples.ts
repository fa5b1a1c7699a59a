import { PoolMgr } from '#framework/runtime/PoolMgr';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { TaskType_Task_Enum as TaskType } from '#proxy/proto/TaskProto';
import { TaskModule } from './TaskModule';
import { TaskPopType, TaskViewType } from './TaskModuleEventType';
import { TaskAchievePopInfoVo } from './Vos/TaskAchievePopInfoVo';
import * as views from './views';

export default samples(
  views,
  {
    TaskView: () => ({ task_view: TaskViewType.DailyTask }),
    TaskPopMsgView: () => {
      const name = TaskModule.Ins.tasksOf(TaskType.Daily)[0]?.config?.name ?? '';
      const words = { titleStr: name, descStr: name, curValue: 3, maxValue: 3 };
      const toast = { ...words, popType: TaskPopType.Task, jumpCode: TaskViewType.DailyTask };
      TaskModule.Ins.taskPopInfoQueue.add(Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), toast));
    },
  },
  { TaskPopMsgView: UILayerType.PopTip },
);
