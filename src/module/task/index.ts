import './views';
import { SecondAchievementTaskLO } from '#config/table/tasks';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { unlockFacts } from '#module/player/unlockRules';
import { Feature } from '#proxy/proto/CommonProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { TaskModule } from './TaskModule';
import type { TaskVO } from './Vos/TaskVO';
import { TaskView } from './views';

const isUnlocked = () => UnlockMgr.Ins.checkPass(Feature.Task).allow;

takeAtLogin(LoginPart.Task, ({ taskInfo }) => {
  if (!taskInfo || (taskInfo.err && !isUnlocked())) return;
  const store = TaskModule.Ins;
  store.initTaskData(taskInfo.tasks);
  store.secAchInfo?.update(taskInfo.secondAchievementTask);
  store.dailyTaskInfo = taskInfo.dailyTask;
  store.weekTask = taskInfo.weekTask;
});

/** Whether a task is done. The next achievement of its kind takes its place when its reward is claimed. */
unlockFacts.isTaskDone = (code) => {
  const row = SecondAchievementTaskLO.get(code);
  const isNext = (task: TaskVO) =>
    task.type === TaskType.SecondAchievement && task.code > code && task.config?.subType === row?.subType;
  const lists = TaskModule.Ins.taskAllInfo.getValues();
  return lists.some((tasks) => tasks.get(code)?.isDone || (row && tasks.getValues().some(isNext)));
};

addMainButton(BTN_ID.TASK, {
  label: '任务',
  icon: 'hangup/ui/common_icon_renwu',
  buttonType: BUTTON_TYPE.ICON,
  noticeType: NoticeType.Task_Main,
  isShowWhenModuleLock: true,
  isOpenFunc: () => !SDKMgr.Ins.isModuleBlock(Feature.Task) && isUnlocked(),
  clickFunc: () => UIMgr.Ins.open(TaskView, UILayerType.View),
});
