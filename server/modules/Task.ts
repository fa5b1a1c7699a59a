import { SecondAchievementTaskLO, TaskLO } from '#config/table/tasks';
import * as TaskProto from '#proxy/proto/TaskProto';
import { TaskType_Task_Enum as TaskType } from '#proxy/proto/TaskProto';
import { handlers } from '../game/handlers';
import { atLogin } from '../game/loginInfo';

/** Tasks that stand open, none of them begun. */
function tasksOf(type: number) {
  const rows = type === TaskType.SecondAchievement ? SecondAchievementTaskLO.store : TaskLO.store;
  return [...rows.getValues()].filter((row) => row.type === type).map(({ code }) => ({ code }));
}

const KINDS = [TaskType.Daily, TaskType.Week, TaskType.SecondAchievement];

function all() {
  const tasks = Object.fromEntries(KINDS.map((type) => [type, { tasks: tasksOf(type) }]));
  return { tasks, dailyTask: {}, weekTask: {}, secondAchievementTask: { level: 1 } };
}

atLogin(() => ({ taskInfo: all() }));

export default handlers(TaskProto, {
  GetTaskModuleInfo: all,
  GetTaskInfo: (_player, { type }) => ({ tasks: tasksOf(type) }),
});
