import { viewRef } from '#framework/view/viewRef';

export const TaskView = viewRef(
  'TaskView',
  () => import('./view/TaskView'),
  () => DailyTaskView,
);
export const DailyTaskView = viewRef('DailyTaskView', () => import('./view/DailyTaskView'));
export const WeeklyTaskView = viewRef('WeeklyTaskView', () => import('./view/WeeklyTaskView'));
export const AchievementTaskView = viewRef('AchievementTaskView', () => import('./view/AchievementTaskView'));
export const TaskPopMsgView = viewRef('TaskPopMsgView', () => import('./view/TaskPopMsgView'));
