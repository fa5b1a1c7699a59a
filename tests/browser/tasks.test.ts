import { afterAll, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { TaskModule } from '#module/task/TaskModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { untilNextDay, weekOf } from '#server/game/days';
import { setDeed } from '#server/game/deeds';
import { give } from '#server/game/entities';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { runClockFrom } from './runClockFrom';
import { timeLapse } from './timeLapse';

declare const game: {
  UIMgr: typeof UIMgr;
  TaskModule: typeof TaskModule;
  see(path: string): { shown: boolean } | undefined;
};

const [HONEY, TICKET, CRYSTAL] = [30000001, 30000016, 34200001];
/** From one card of the team to the next. */
const CARD = 206;
const [HOUR, DAY] = [3600, 86_400];

let host: GameHost;
let player: Player;
/** The next one with which no week begins. */
let midnight = Math.floor(Date.now() / 1000);
do midnight += untilNextDay(midnight);
while (weekOf(midnight) !== weekOf(midnight - 1));
runClockFrom(midnight - HOUR);

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

/** Somebody who has passed 19 stages, with much to spend. */
function prepare(newcomer: ServerPlayer): void {
  Object.assign(adventureOf(newcomer), { record: 19, claimed: 19 });
  setDeed(newcomer, TaskDeed.HangUpSystemSection, 19);
  summonerOf(newcomer).level = 10;
  give(newcomer, [
    [EntityType.EEntityTypeItem, HONEY, 5000],
    [EntityType.EEntityTypeItem, TICKET, 40],
    [EntityType.EEntityTypeItem, CRYSTAL, 30],
    [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 5000],
    [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, 1_000_000],
  ]);
}

/** Lets the time stand still for a picture. */
async function keep(name: string): Promise<void> {
  await timeLapse(player, 0);
  await player.keep(name);
  await timeLapse(player);
}

/** Turns the server's clock forward. */
const turnTo = (seconds: number) => clock.advance((seconds - host.served.world.now + 1) * 1000);

/** How far the player has come, as his stores know it. */
const known = () =>
  player.run(() => {
    const { Ins } = game.TaskModule;
    const tasks = (type: number) =>
      Object.fromEntries(
        Ins.tasksOf(type).map(({ config, code, key, isTarget }) => [
          config?.subType ?? 0,
          { code, done: key, isClaimed: isTarget },
        ]),
      );
    const boxes = (info: typeof Ins.dailyTaskInfo) => [...(info?.boxTargeted ?? [])];
    return {
      day: tasks(2),
      week: tasks(3),
      ever: tasks(11),
      dayBoxes: boxes(Ins.dailyTaskInfo),
      weekBoxes: boxes(Ins.weekTask),
      levels: [...(Ins.secAchInfo?.levelTargeted ?? [])],
    };
  });
type Known = Awaited<ReturnType<typeof known>>;

const isOpen = (...names: string[]) =>
  player.run((views) => views.some((name) => game.UIMgr.Ins.isOpen(name)), names);
/** What comes up by itself. */
const isInTheWay = () =>
  isOpen('CommonRewardView', 'NewHeroGetView', 'GashaponResultView', 'PlayerLevelUpPanel');

/** All that a tap could change. */
const scene = async () =>
  JSON.stringify([
    await known(),
    await player.run(() => {
      const { covers, mainScreen } = game.UIMgr.Ins.place;
      return [mainScreen, covers.map(({ name }) => name), game.see('hangupView/TASK')?.shown];
    }),
  ]);

/** Does something, and puts away what comes of it, until all is as it should be. Nothing that he does is in vain. */
async function until(act: () => Promise<unknown>, isSo: () => Promise<boolean>): Promise<void> {
  for (;;) {
    while (await isInTheWay()) {
      await player.page.touchscreen.tap(360, 1240);
      await player.page.waitForTimeout(200);
    }
    if (await isSo()) return;
    const before = await scene();
    await act();
    // What has come up at that very moment takes the tap instead, and may ignore it.
    const hasHelped = async () => (await isSo()) || (await isInTheWay()) || (await scene()) !== before;
    await expect.poll(hasHelped, { timeout: PATIENCE }).toBe(true);
  }
}
const untilKnown = (act: () => Promise<unknown>, isSo: (state: Known) => boolean | undefined) =>
  until(act, async () => isSo(await known()) === true);

const openTasks = () =>
  until(
    async () => {
      const isThere = (await player.see('hangupView/TASK'))?.shown;
      await player.touch(isThere ? 'hangupView/TASK' : 'hangupView/btn_left_bottom');
    },
    () => isOpen('TaskView'),
  );

/** The button in the row of a task. */
async function press(words: string): Promise<void> {
  const { x, width } = await player.find('taskView/rowButton[1]');
  const row = (await player.texts()).find(({ text }) => text.startsWith(words));
  if (row) await player.page.touchscreen.tap(x + width / 2, row.y + 30);
}

async function showTab(place: number): Promise<void> {
  const { x, y, width } = await player.find('taskView/bottomTabbar');
  await player.page.touchscreen.tap(x + width / 3, y + 78 + 167 * place);
}

/** What leads away from there. */
const exits: Record<string, string> = {
  GashaponMainView: 'gashaponMainView/btn_close',
  ShopRefreshView: 'shopRefreshView/btn_close',
};

/** Goes from a task to where it is done, does it, and comes back. */
async function follow(
  words: string,
  view: string,
  act: () => Promise<unknown>,
  isDone: (state: Known) => boolean,
) {
  await openTasks();
  await until(
    () => press(words),
    () => isOpen(view),
  );
  await untilKnown(act, isDone);
  await until(
    () => player.touch(exits[view] ?? 'mainView/menu2701'),
    async () => !(await isOpen(view)),
  );
}

it('tasks lead to where they are done, are claimed one by one or all at once, and open their boxes', async () => {
  player = await host.join(prepare, { touch: true });
  await timeLapse(player);
  await openTasks();
  await untilKnown(
    () => press('登录'),
    ({ day }) => day[TaskDeed.LoginDay].isClaimed,
  );
  const hero = async () => {
    const { x, y, width, height } = await player.find('heroMainView/upLevelBtn');
    await player.page.touchscreen.tap(x + width / 2 + CARD, y + height / 2);
  };
  await follow('提升英雄等级', 'HeroMainView', hero, ({ day }) => day[TaskDeed.HeroUpGradeTimes].done >= 5);
  await follow(
    '招募1次',
    'GashaponMainView',
    () => player.touch('gashaponMainView/btn_10'),
    ({ week }) => week[TaskDeed.HighGashaponTimes].done >= 20,
  );
  await follow(
    '开启水晶',
    'CrystalTowerMainView',
    () => player.touch('crystal_list/open_btn'),
    ({ week }) => week[TaskDeed.CrystalTowerOpenTowerBox].done >= 30,
  );
  await openTasks();
  await untilKnown(
    () => press('提升英雄等级'),
    ({ day }) => day[TaskDeed.HeroUpGradeTimes].isClaimed,
  );
  await keep('tasks-day');
  const buy = async () =>
    player.touch((await isOpen('ShopBuyNumView')) ? 'shopBuyNumView/btn_buy' : 'shopRefreshView/goodsButton');
  await follow('在商店购买', 'ShopRefreshView', buy, ({ day }) => day[TaskDeed.ShopBuyTimes].done >= 1);

  // All that is left at once, and the boxes with it.
  await openTasks();
  const claimAll = (page: string) => () => player.touch(`${page}/btn_all`);
  const openBoxes = (page: string) => () => player.touch(`${page}/ladderStep0`);
  await untilKnown(claimAll('daily_task_view'), ({ day }) => day[TaskDeed.ShopBuyTimes].isClaimed);
  await untilKnown(openBoxes('daily_task_view'), ({ dayBoxes }) => dayBoxes.length === 5);
  await showTab(1);
  await untilKnown(claimAll('weekly_task_view'), ({ week }) => week[TaskDeed.HighGashaponTimes].isClaimed);
  await untilKnown(openBoxes('weekly_task_view'), ({ weekBoxes }) => weekBoxes.length === 2);
  await showTab(2);
  await player.find('taskView/cur_level_lb');
  // The next of its kind takes the place of what is claimed.
  const chest = 'achievement_task_view/icon';
  const claimNext = () => player.touch('achievement_task_view/rowButton');
  await untilKnown(claimNext, ({ ever }) => ever[TaskDeed.HangUpSystemSection].code === 11002);
  await untilKnown(claimNext, ({ ever }) => ever[TaskDeed.HighGashaponTimes].code === 11020);
  await untilKnown(
    () => player.touch(chest),
    ({ levels }) => levels.length === 2,
  );
  await keep('tasks-ever');
});

/** What doesn't go on by itself. */
async function played() {
  const { day, week, ever, ...rest } = await known();
  const { HeroUpGradeTimes, HighGashaponTimes, CrystalTowerOpenTowerBox, ShopBuyTimes } = TaskDeed;
  const kinds = [HeroUpGradeTimes, HighGashaponTimes, CrystalTowerOpenTowerBox, ShopBuyTimes];
  return { ...rest, tasks: [day, week, ever].map((tasks) => kinds.flatMap((kind) => tasks[kind] ?? [])) };
}

it('all of it outlasts a reload and a cut line; midnight and Monday begin only what is theirs', async () => {
  const evening = await played();
  // His heroes have grown strong, and win the stage that counts.
  for (const hero of heroesOf(host.served).heroes) hero.level = 100;
  const foughtDt = host.served.world.now + 60;
  Object.assign(adventureOf(host.served), { section: 20, round: 1, offered: [], foughtDt });
  await player.reload();
  await player.find(GAME, PATIENCE);
  expect(await played()).toEqual(evening);
  // A toast tells of it, and leads to the reward.
  await player.touch('taskPopMsgView/toast', PATIENCE);
  await player.find('achievement_task_view/cur_level_lb');
  await player.keep('tasks-toast');

  const { served } = host;
  served.connection.close();
  await expect.poll(() => host.served !== served, { timeout: PATIENCE }).toBe(true);
  expect(await played()).toEqual(evening);

  // Midnight comes in the middle of the game, and some days later a Monday.
  const anew = (tasks: (typeof evening.tasks)[number]) =>
    tasks.map(({ code }) => ({ code, done: 0, isClaimed: false }));
  const [day, week, ever] = evening.tasks;
  await turnTo(midnight);
  const morning = { ...evening, dayBoxes: [], tasks: [anew(day), week, ever] };
  await expect.poll(played, { timeout: PATIENCE }).toEqual(morning);
  expect((await known()).day[TaskDeed.LoginDay]).toMatchObject({ done: 1, isClaimed: false });
  let monday = midnight;
  while (weekOf(monday) === weekOf(midnight)) monday += DAY;
  await turnTo(monday);
  const weekLater = { ...morning, weekBoxes: [], tasks: [anew(day), anew(week), ever] };
  await expect.poll(played, { timeout: PATIENCE }).toEqual(weekLater);
  await player.leave();
});
