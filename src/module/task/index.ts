import './views';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { unlockFacts } from '#module/player/unlockRules';
import { Feature } from '#proxy/proto/CommonProto';
import { TaskModule } from './TaskModule';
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

unlockFacts.isTaskDone = (code) =>
  TaskModule.Ins.taskAllInfo.getValues().some((tasks) => tasks.get(code)?.isDone === true);

addMainButton(BTN_ID.TASK, {
  label: '任务',
  icon: 'hangup/ui/common_icon_renwu',
  buttonType: BUTTON_TYPE.ICON,
  noticeType: NoticeType.Task_Main,
  isShowWhenModuleLock: true,
  isOpenFunc: () => !SDKMgr.Ins.isModuleBlock(Feature.Task) && isUnlocked(),
  clickFunc: () => UIMgr.Ins.open(TaskView, UILayerType.View),
});
