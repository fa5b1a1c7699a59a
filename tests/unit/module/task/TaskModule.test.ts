import '#module/features';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SecondAchievementTaskLO, TaskLO } from '#config/table/tasks';
import { ServerClock } from '#core/utils/time/ServerClock';
import { RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { unlockFacts } from '#module/player/unlockRules';
import { TaskModule } from '#module/task/TaskModule';
import * as proto from '#proxy/proto/TaskProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { forgetSingles } from '#runtime/single';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { stamp } from '../../core/utils/time/wallClock';
import { openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [LOGIN, TAPS, WEEK_LOGIN, STAGE_10, STAGE_20] = [2001, 2002, 3001, 11001, 11002];

let line: FakeLine;
let tasks: TaskModule;
let rewards: unknown[];
beforeAll(() => {
  readGame(main, preload);
  openStage();
});
beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  rewards = [];
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockImplementation((reward) => {
    rewards.push(reward);
  });
  tasks = TaskModule.Ins;
  tasks.onLoad();
  tasks.onEnterGame();
});
afterEach(() => vi.restoreAllMocks());

const records = (...list: [code: number, key: number, isTarget?: boolean][]) =>
  List.from(list.map(([code, key, isTarget = false]) => ({ code, key, isTarget }) as proto.Task_Task_S2C));
const progressOf = (type: TaskType) => tasks.tasksOf(type).map(({ code, key }) => [code, key]);
const requestNames = () => line.sent.map(([name]) => name);

it('each task jumps to where it is done or explains its lock; only login and sharing tasks don’t', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  ModuleMgr.Ins.init();
  ModuleMgr.Ins.enterGame();
  const toasts: string[] = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((words) => {
    toasts.push(String(words));
  });
  const hasNoTarget = ({ subType, jumpModule }: TaskLO | SecondAchievementTaskLO) => {
    if (!jumpModule) return subType !== TaskDeed.LoginDay && subType !== TaskDeed.FriendShare;
    toasts.length = 0;
    JumpMgr.Ins.jumpTo(jumpModule);
    return toasts.includes('暂未开启');
  };
  const rows = [...TaskLO.store.getValues(), ...SecondAchievementTaskLO.store.getValues()];
  expect(rows.filter(hasNoTarget).map(({ desc }) => desc)).toEqual([]);
});

it('sorts the records of a push by the type of their tasks, and ignores an empty push', () => {
  line.receive(new proto.TaskP_Task_S2C());
  line.receive(new proto.TaskP_Task_S2C(), { tasks: records([LOGIN, 1], [99, 1], [WEEK_LOGIN, 2]) });
  expect([progressOf(TaskType.Daily), progressOf(TaskType.Week)]).toEqual([[[LOGIN, 1]], [[WEEK_LOGIN, 2]]]);
});

it('offers no reward of the day before while the new tasks are on their way, as the server has mailed it', () => {
  tasks.update(records([LOGIN, 1], [STAGE_10, 25]));
  tasks.dailyTaskInfo = Object.assign(new proto.DailyTask_Task_S2C(), { exp: 1000 });
  const offers = () => [tasks.checkDailyTaskRp(), tasks.readyBoxes(TaskType.Daily).length > 0];
  expect(offers()).toEqual([true, true]);
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.OnNewDayPush);
  expect([...offers(), tasks.SecondAchievemenTaskRp()]).toEqual([false, false, true]);
});

it.each([
  ['a week ends, also if the client’s clock is a moment behind', '2026-01-11 23:59:59', 0],
  ['a week goes on', '2026-01-13 00:00:00', 2],
])('at midnight, %s: its tasks keep their progress until then', (_, time, progress) => {
  ServerClock.Ins.sync(stamp(time), '+08');
  tasks.update(records([WEEK_LOGIN, 2]));
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.OnNewDayPush);
  expect(progressOf(TaskType.Week)).toEqual([[WEEK_LOGIN, progress]]);
});

it('the next achievement replaces a claimed one, and late or incomplete answers keep their rewards', () => {
  const claim = { type: TaskType.SecondAchievement, code: STAGE_10 };
  tasks.update(records([STAGE_10, 25], [11011, 3]));
  const answer = (clientReward: object, tasks = records(), args: unknown[] = []) =>
    line.receive(new proto.GetTaskRewardR_Task_S2C(), { clientReward, tasks }, args);
  const [complete, incomplete, late] = [{ money: 1 }, { money: 2 }, { money: 3 }];
  answer(complete, records([STAGE_20, 25]), [claim, true]);
  expect(progressOf(TaskType.SecondAchievement)).toEqual([
    [11011, 3],
    [STAGE_20, 25],
  ]);
  expect([STAGE_10, STAGE_20, 11012].map(unlockFacts.isTaskDone), 'a claimed one still unlocks').toEqual([
    true,
    true,
    false,
  ]);
  answer(incomplete, records(), [{ ...claim, code: STAGE_20 }, true]);
  answer(late);
  expect(rewards).toEqual([complete, incomplete, late]);
});

it('a toast shows a reached place in a ranking as done: 8 of 500 looked as if most of it was missing', () => {
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  const shown = vi.spyOn(tasks, 'showPop').mockReturnValue();
  const top500 = [...SecondAchievementTaskLO.store.getValues()].find(({ subType }) => {
    return subType === TaskDeed.ArenaChallengeRank;
  })!;
  const known = new Dictionary<number, { tasks: ReturnType<typeof records> }>();
  known.add(TaskType.SecondAchievement, { tasks: records([top500.code, 667], [STAGE_10, 5]) });
  tasks.initTaskData(known);
  // Otherwise the toast would wait for the end of a fight.
  vi.spyOn(top500, 'battleType', 'get').mockReturnValue(0);
  line.receive(new proto.TaskP_Task_S2C(), { tasks: records([top500.code, 8], [STAGE_10, 12]) });
  expect(shown.mock.calls.map(([{ curValue, maxValue }]) => [curValue, maxValue])).toEqual([
    [1, 1],
    [12, 10],
  ]);
});

it('applies the reward of a level if no page is open to show it', async () => {
  const clientReward = { money: 1 };
  const secondAchievementTask = { level: 3, exp: 2, levelTargeted: List.from([1, 3]) };
  line.receive(new proto.GetSecondAchievementLevelRewardR_Task_S2C(), {
    clientReward,
    secondAchievementTask,
  });
  expect(tasks.getReceiveLevel()).toBe(2);
  await clock.advance(20);
  expect(rewards).toEqual([clientReward]);
});

it('sends one claim at a time, until its answer or timeout', () => {
  tasks.update(records([TAPS, 50]));
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  expect(requestNames()).toEqual(['GetTaskReward']);
  for (const arg of line.sent[0][2]) if (arg instanceof RequestWaiter) arg.fail({ reason: 'timeout' });
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  expect(requestNames()).toEqual(['GetTaskReward', 'GetTaskReward']);
});

it('the claim for all tasks goes after those for single ones, and no single one is sent meanwhile', () => {
  const claim = (code: number) => tasks.GetTaskReward(TaskType.Daily, code);
  const sent = () => requestNames().filter((name) => name.startsWith('GetTask'));
  const end = () => tellWaiters(line.sent.at(-1)?.[2] ?? [], (waiter) => waiter.reply({}));
  tasks.update(records([LOGIN, 1], [TAPS, 99]));
  claim(LOGIN);
  tasks.GetTaskAllReward(TaskType.Daily);
  expect(sent()).toEqual(['GetTaskReward']);
  end();
  claim(TAPS);
  expect(sent()).toEqual(['GetTaskReward', 'GetTaskAllReward']);
  tasks.GetTaskAllReward(TaskType.Daily);
  tasks.update(records([LOGIN, 1, true], [TAPS, 99, true]));
  end();
  expect(sent(), 'nothing is left to claim').toHaveLength(2);
});

it('claims for all daily and for all weekly tasks can wait together', () => {
  tasks.update(records([LOGIN, 1], [TAPS, 99], [WEEK_LOGIN, 99]));
  tasks.GetTaskReward(TaskType.Daily, LOGIN);
  for (const type of [TaskType.Daily, TaskType.Week]) tasks.GetTaskAllReward(type);
  for (let i = 0; i < 3; i++) tellWaiters(line.sent[i]?.[2] ?? [], (waiter) => waiter.reply({}));
  const claims = line.requests('GetTaskAllReward').map(([, message]) => message);
  expect(claims).toEqual([{ type: TaskType.Daily }, { type: TaskType.Week }]);
});

it('the red dot of weekly tasks disappears with the last box', () => {
  const isDotShown = (...opened: number[]) => {
    line.receive(new proto.WeekTaskP_Task_S2C(), {
      weekTask: { exp: 1e4, boxTargeted: List.from(opened) } as never,
    });
    return NoticeMgr.Ins.isNoticeShow(NoticeType.Task_Weekly);
  };
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true } as never);
  expect(isDotShown()).toBe(true);
  expect(isDotShown(...tasks.readyBoxes(TaskType.Week))).toBe(false);
});
