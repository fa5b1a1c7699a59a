import { afterEach, expect, it, vi } from 'vitest';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { TaskModule } from '#module/task/TaskModule';
import { TaskViewType } from '#module/task/TaskModuleEventType';
import { AchievementTaskView, TaskView } from '#module/task/views';
import { LogMgr } from '#runtime/LogMgr';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, root, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

afterEach(() => {
  UIMgr.Ins.close(TaskView, false);
  vi.restoreAllMocks();
});

it('a second tap on a tab loads its page again if that has failed', async () => {
  readGame(main, preload);
  openStage();
  new FakeLine();
  TaskModule.Ins.onEnterGame();
  await show(TaskView);
  const logError = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  vi.spyOn(AchievementTaskView, 'load').mockRejectedValueOnce(new Error('offline'));
  const tapTab = () => find('bottomTabbar').getComponent(TabBarComponent)?.setIndex(TaskViewType.Achievement);
  tapTab();
  await vi.waitFor(() => expect(logError).toHaveBeenCalled());
  tapTab();
  await vi.waitFor(() => expect(root?.find('level_reward_rp_img')).toBeDefined());
});
