import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { TaskSubType_Task_Enum as Deed, TaskType_Task_Enum as Kind } from '#proxy/proto/TaskProto';
import { countDeed, setDeed } from '#server/game/deeds';
import type { Player } from '#server/game/Player';
import tasks from '#server/modules/Task';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const SUNDAY = Date.parse('2025-03-02T23:00:00+08:00') / 1000;
const [LOGIN, RECRUIT] = [2001, 2004];

let player: Player;
let world: { now: number };
let pushed: object[];
beforeAll(() => {
  readGame(main, preload);
});
beforeEach(() => {
  pushed = [];
  world = Object.assign({ now: SUNDAY }, { log() {} });
  const push = (message: object, values: object) => pushed.push(Object.assign(message, values));
  player = { id: 1, role: { id: 1, parts: {} }, world, push } as unknown as Player;
});

const ask = (name: keyof typeof tasks.inGame, request: object = {}) =>
  JSON.parse(JSON.stringify(tasks.inGame[name]?.(player, request)));
const record = (type: Kind, code: number) =>
  ask('GetTaskInfo', { type }).tasks.find((task: { code: number }) => task.code === code);

it('pays each task once, opens boxes by the score, and begins anew with the day', () => {
  ask('GetTaskModuleInfo');
  expect(() => ask('GetTaskReward', { type: Kind.Daily, code: LOGIN })).toThrow();
  countDeed(player, Deed.LoginDay);
  countDeed(player, Deed.HighGashaponTimes, 10);
  expect(JSON.stringify(pushed)).toContain(`"code":${RECRUIT},"key":10`);
  expect(ask('GetTaskReward', { type: Kind.Daily, code: LOGIN }).tasks).toEqual([
    { code: LOGIN, key: 1, isTarget: true },
  ]);
  expect(() => ask('GetTaskReward', { type: Kind.Daily, code: LOGIN })).toThrow();
  expect(() => ask('ReceieveDailyTaskBoxReward', { pros: [20, 40] })).toThrow();
  expect(ask('GetTaskAllReward', { type: Kind.Daily }).tasks).toHaveLength(1);
  expect(ask('ReceieveDailyTaskBoxReward', { pros: [20, 40] }).dailyTask).toEqual({
    exp: 40,
    boxTargeted: [20, 40],
  });
  expect(() => ask('ReceieveDailyTaskBoxReward', { pros: [20] })).toThrow();
  world.now += 2 * 3600;
  expect(record(Kind.Daily, LOGIN)).toEqual({ code: LOGIN, key: 0, isTarget: false });
  expect(ask('GetDailyTask').dailyTask).toEqual({ exp: 0, boxTargeted: [] });
});

it('an achievement makes room for the next of its kind, and its points raise the level', () => {
  const type = Kind.SecondAchievement;
  setDeed(player, Deed.HangUpSystemSection, 25);
  expect(ask('GetTaskReward', { type, code: 11001 }).tasks).toEqual([
    { code: 11002, key: 25, isTarget: false },
  ]);
  expect(ask('GetTaskReward', { type, code: 11002 }).tasks[0].code).toBe(11003);
  expect(() => ask('GetTaskReward', { type, code: 11003 })).toThrow();
  expect(ask('GetSecondAchievementLevelReward', { level: 2 }).secondAchievementTask).toEqual({
    level: 2,
    exp: 8,
    levelTargeted: [2],
  });
  for (const level of [2, 3]) expect(() => ask('GetSecondAchievementLevelReward', { level })).toThrow();
});
