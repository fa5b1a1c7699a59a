import '#module/features';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { SecondAchievementTaskLO, TaskLO } from '#config/table/tasks';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import { TaskModule } from '#module/task/TaskModule';
import * as proto from '#proxy/proto/TaskProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { forgetSingles } from '#runtime/single';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [LOGIN, TAPS, WEEK_LOGIN, STAGE_10, STAGE_20] = [2001, 2002, 3001, 11001, 11002];

let line: FakeLine;
let tasks: TaskModule;
let given: unknown[];
beforeAll(() => {
  readGame(main, preload);
  openStage();
});
beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  given = [];
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockImplementation((reward) => {
    given.push(reward);
  });
  tasks = TaskModule.Ins;
  tasks.onLoad();
  tasks.onEnterGame();
});
afterEach(() => vi.restoreAllMocks());

const records = (...list: [code: number, key: number, isTarget?: boolean][]) =>
  List.from(list.map(([code, key, isTarget = false]) => ({ code, key, isTarget }) as proto.Task_Task_S2C));
const known = (type: TaskType) => tasks.tasksOf(type).map(({ code, key }) => [code, key]);
const asked = () => line.sent.map(([name]) => name);

it('each task leads to where it is done, or says when that opens; only days come by themselves', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  ModuleMgr.Ins.init();
  ModuleMgr.Ins.enterGame();
  const said: string[] = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((words) => {
    said.push(String(words));
  });
  const isLost = ({ subType, jumpModule }: TaskLO | SecondAchievementTaskLO) => {
    if (!jumpModule) return subType !== TaskDeed.LoginDay && subType !== TaskDeed.FriendShare;
    said.length = 0;
    JumpMgr.Ins.jumpTo(jumpModule);
    return said.includes('暂未开启');
  };
  const rows = [...TaskLO.store.getValues(), ...SecondAchievementTaskLO.store.getValues()];
  expect(rows.filter(isLost).map(({ desc }) => desc)).toEqual([]);
});

it('files each record of a push under the type of its own row, and survives an empty one', () => {
  line.receive(new proto.TaskP_Task_S2C());
  line.receive(new proto.TaskP_Task_S2C(), { tasks: records([LOGIN, 1], [99, 1], [WEEK_LOGIN, 2]) });
  expect([known(TaskType.Daily), known(TaskType.Week)]).toEqual([[[LOGIN, 1]], [[WEEK_LOGIN, 2]]]);
});

it('a claimed achievement makes room for the next; no answer, however late or bare, loses its reward', () => {
  const claim = { type: TaskType.SecondAchievement, code: STAGE_10 };
  tasks.update(records([STAGE_10, 25], [11011, 3]));
  const answer = (clientReward: object, tasks = records(), args: unknown[] = []) =>
    line.receive(new proto.GetTaskRewardR_Task_S2C(), { clientReward, tasks }, args);
  const [whole, bare, late] = [{ money: 1 }, { money: 2 }, { money: 3 }];
  answer(whole, records([STAGE_20, 25]), [claim, true]);
  expect(known(TaskType.SecondAchievement)).toEqual([
    [11011, 3],
    [STAGE_20, 25],
  ]);
  answer(bare, records(), [{ ...claim, code: STAGE_20 }, true]);
  answer(late);
  expect(given).toEqual([whole, bare, late]);
});

it('the reward of a level is given when no page shows it', async () => {
  const clientReward = { money: 1 };
  const secondAchievementTask = { level: 3, exp: 2, levelTargeted: List.from([1, 3]) };
  line.receive(new proto.GetSecondAchievementLevelRewardR_Task_S2C(), {
    clientReward,
    secondAchievementTask,
  });
  expect(tasks.getReceiveLevel()).toBe(2);
  await clock.advance(20);
  expect(given).toEqual([clientReward]);
});

it('a second press claims nothing until the first has ended, also without an answer', () => {
  tasks.update(records([TAPS, 50]));
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  expect(asked()).toEqual(['GetTaskReward']);
  for (const arg of line.sent[0][2]) if (arg instanceof RequestWaiter) arg.fail({ reason: 'timeout' });
  tasks.GetTaskReward(TaskType.Daily, TAPS);
  expect(asked()).toEqual(['GetTaskReward', 'GetTaskReward']);
});

it('the dot of the week goes with its last box', () => {
  const isLit = (...opened: number[]) => {
    line.receive(new proto.WeekTaskP_Task_S2C(), {
      weekTask: { exp: 1e4, boxTargeted: List.from(opened) } as never,
    });
    return NoticeMgr.Ins.isNoticeShow(NoticeType.Task_Weekly);
  };
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true } as never);
  expect(isLit()).toBe(true);
  expect(isLit(...tasks.readyBoxes(TaskType.Week))).toBe(false);
});
