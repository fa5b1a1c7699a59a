import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, expect, it, onTestFinished } from 'vitest';
import { ChampionLO } from '#config/table/dungeons';
import { TaskLO } from '#config/table/tasks';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { dayOf } from '#server/game/days';
import type { Player } from '#server/game/Player';
import { countDeed, deeds, setDeed } from '#server/game/tasks/deeds';
import { addTasks } from '#server/game/tasks/taskBook';
import { towerOf } from '#server/game/tower/state';
import { lettersOf } from '#server/game/world/index';
import activities from '#server/modules/Activity';
import tasks from '#server/modules/Task';
import { readGame } from '#tables/check';
import { blank, rows } from '#tables/format/TableContent';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { startTestWorld } from './testWorld';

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
const record = (type: TaskType, code: number) =>
  ask('GetTaskInfo', { type }).tasks.find((task: { code: number }) => task.code === code);

it('daily tasks pay once, their score opens boxes, and both begin again each day', () => {
  ask('GetTaskModuleInfo');
  expect(() => ask('GetTaskReward', { type: TaskType.Daily, code: LOGIN })).toThrow();
  countDeed(player, TaskDeed.LoginDay);
  countDeed(player, TaskDeed.HighGashaponTimes, 10);
  expect(JSON.stringify(pushed)).toContain(`"code":${RECRUIT},"key":10`);
  expect(ask('GetTaskReward', { type: TaskType.Daily, code: LOGIN }).tasks).toEqual([
    { code: LOGIN, key: 1, isTarget: true },
  ]);
  expect(() => ask('GetTaskReward', { type: TaskType.Daily, code: LOGIN })).toThrow();
  expect(() => ask('ReceieveDailyTaskBoxReward', { pros: [20, 40] })).toThrow();
  expect(ask('GetTaskAllReward', { type: TaskType.Daily }).tasks).toHaveLength(1);
  expect(ask('ReceieveDailyTaskBoxReward', { pros: [20, 40, 40] }).dailyTask).toEqual({
    exp: 40,
    boxTargeted: [20, 40],
  });
  expect(() => ask('ReceieveDailyTaskBoxReward', { pros: [20] })).toThrow();
  world.now += 2 * 3600;
  expect(record(TaskType.Daily, LOGIN)).toEqual({ code: LOGIN, key: 0, isTarget: false });
  expect(ask('GetDailyTask').dailyTask).toEqual({ exp: 0, boxTargeted: [] });
});

it('daily tasks need only features that were unlocked when the day began, and are the same number each day', () => {
  const features = () =>
    ask('GetTaskInfo', { type: TaskType.Daily }).tasks.map(
      ({ code }: { code: number }) => TaskLO.get(code)?.jumpModule,
    );
  const first = features();
  expect(first).not.toContain(Feature.ShopMystical);
  adventureOf(player).record = 30;
  expect(features()).toEqual(first);
  world.now += 2 * 3600;
  expect(features()).toContain(Feature.ShopMystical);
  expect(features()).toHaveLength(first.length);
  // After the last floor the tower has no more fights.
  adventureOf(player).record = 300;
  world.now += 24 * 3600;
  expect(features()).toContain(Feature.Champion);
  towerOf(player).id = ChampionLO.store.length + 1;
  world.now += 24 * 3600;
  expect(features()).not.toContain(Feature.Champion);
  expect(features()).toHaveLength(first.length);
});

it('unclaimed rewards of daily tasks and their boxes come by mail', async () => {
  const anna = await (await startTestWorld()).join('anna');
  const type = TaskType.Daily;
  countDeed(anna.player, TaskDeed.LoginDay);
  countDeed(anna.player, TaskDeed.HighGashaponTimes);
  for (const code of [LOGIN, RECRUIT]) await anna.ask(tasks, 'GetTaskReward', { type, code });
  await anna.ask(tasks, 'ReceieveDailyTaskBoxReward', { pros: [20] });
  for (let day = 0; day < 2; day++) {
    await clock.advance(24 * 3600 * 1000);
    await anna.ask(tasks, 'GetDailyTask');
  }
  expect(deeds(anna.player, TaskDeed.FinishBranchTask)).toBe(3);
  const letters = lettersOf(anna.player, anna.id).filter(
    ({ kind }) => kind === MailType.EMailTypeDailyTaskExpReward,
  );
  expect(letters.map(({ amounts }) => amounts)).toEqual([
    [diamonds(20), item(Item.KeyPiece, 2)],
    // On the second day the player has only logged in.
    [diamonds(20 + 10), share(50, Item.Honey)],
  ]);
});

it('a task that was not claimed still counts for a pass that ends with its day', async () => {
  onTestFinished(() => turnedOn.clear());
  turnedOn.add('ExperienceWarOrder');
  const code = ActivityType.ExperienceWarOrder;
  const lastDay = Date.UTC(2026, 1, 8, 4);
  const { join } = await startTestWorld(lastDay);
  const anna = await join('anna');
  await anna.ask(tasks, 'GetDailyTask');
  await anna.ask(activities, 'GetCommonActivityInfo', { code });
  // The seventh task leads to level 3 of the pass.
  countDeed(anna.player, TaskDeed.FinishBranchTask, 6);
  countDeed(anna.player, TaskDeed.LoginDay);
  anna.leave();
  await clock.advance(5 * 24 * 3600 * 1000);
  const { player } = await join('anna');
  const letter = lettersOf(player, player.id).find(
    ({ kind }) => kind === MailType.EMailTypeActivityExpiredItemReturn,
  );
  expect(letter?.amounts).toContainEqual(item(Item.SummonTicket, 1));
});

it('a claimed achievement is followed by the next of its kind, and its points raise the level', () => {
  const type = TaskType.SecondAchievement;
  setDeed(player, TaskDeed.HangUpSystemSection, 25);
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

it('a feature can add tasks of its own, and chooses which of them are open', () => {
  const type = TaskType.FishingDaily;
  const order = {
    ...blank(TaskLO),
    type,
    subType: TaskDeed.ShopBuyTimes,
    target: [2],
    rewards: [diamonds(5)],
  };
  const orders = [9001, 9002, 9003].map((code) => ({ ...order, code }));
  readGame([...main, rows(TaskLO, orders)], preload);
  addTasks(type, {
    span: 'today',
    page: dayOf,
    choose: (_player, all) => all.filter(({ code }) => code === 9002 || code === 9003),
  });
  expect(Object.keys(ask('GetTaskModuleInfo').tasks)).toContain(`${type}`);
  countDeed(player, TaskDeed.ShopBuyTimes, 2);
  expect(record(type, 9001)).toBeUndefined();
  expect(ask('GetTaskReward', { type, code: 9003 }).tasks).toEqual([{ code: 9003, key: 2, isTarget: true }]);
  expect(() => ask('GetTaskReward', { type, code: 9001 })).toThrow();
});
