import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { GetTaskReward_Task_C2S } from '#proxy/proto/TaskProto';
import { TaskProxy } from '#proxy/proxy/TaskProxy';
import { TimeMgr } from '#runtime/TimeMgr';
import type { TaskModule } from './TaskModule';
import { TaskModuleEventType } from './TaskModuleEventType';

/** Passes the server's messages to the task store. The rewards of tasks are applied before their records. */
export function hearTaskServer(store: TaskModule): void {
  const proxy = TaskProxy.Ins;
  const parser = EntityDataParser.Ins;

  proxy.listen('TaskP', (_, [{ tasks }]) => store.update(tasks, undefined, true));
  proxy.listen('GetTaskRewardR', (_, [{ clientReward, clientCost, tasks }, [request, showReward]]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost, showReward !== false);
    store.takeClaimed(tasks, request as GetTaskReward_Task_C2S | undefined);
  });
  proxy.listen('GetTaskAllRewardR', (_, [{ clientReward, clientCost, tasks }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
    store.update(tasks);
  });

  proxy.listen('GetSecondAchievementTaskR', (_, [reply]) =>
    store.secAchInfo?.update(reply.secondAchievementTask),
  );
  proxy.listen('SecondAchievementTaskP', (_, [push]) => store.secAchInfo?.update(push.secondAchievementTask));
  proxy.listen('GetSecondAchievementLevelRewardR', (_, [{ clientReward, secondAchievementTask }]) => {
    store.secAchInfo?.update(secondAchievementTask);
    const event = TaskModuleEventType.GetSecondAchievementLevelRewardRResponse;
    TimeMgr.callLater(0, () => {
      // The achievement page shows such rewards one after the other. Without the page, the reward is applied here.
      if (store.hasListener(event)) store.dispatchEvent(event, clientReward);
      else parser.handleClientRewardAndCost(clientReward);
    });
  });

  const takeDay = (task: typeof store.dailyTaskInfo) => {
    if (task) store.dailyTaskInfo = task;
  };
  const takeWeek = (task: typeof store.weekTask) => {
    if (task) store.weekTask = task;
  };
  proxy.listen('GetDailyTaskR', (_, [{ dailyTask }]) => takeDay(dailyTask));
  proxy.listen('DailyTaskP', (_, [{ dailyTask }]) => takeDay(dailyTask));
  proxy.listen('GetWeekTaskR', (_, [{ weekTask }]) => takeWeek(weekTask));
  proxy.listen('WeekTaskP', (_, [{ weekTask }]) => takeWeek(weekTask));
  proxy.listen('ReceieveDailyTaskBoxRewardR', (_, [{ dailyTask, clientReward }]) => {
    takeDay(dailyTask);
    parser.handleClientRewardAndCost(clientReward);
  });
  proxy.listen('ReceieveWeekTaskBoxRewardR', (_, [{ weekTask, clientReward }]) => {
    takeWeek(weekTask);
    parser.handleClientRewardAndCost(clientReward);
  });
}
