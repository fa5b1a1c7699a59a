import { expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { TaskModule } from '#module/task/TaskModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { untilNextDay, weekOf } from '#server/game/days';
import { give } from '#server/game/entities';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { setDeed } from '#server/game/tasks/deeds';
import { GAME, GameHost, PACE, TIMEOUT } from './GameHost';
import { middle, type Player } from './Player';
import { runClockFrom } from './runClockFrom';

declare const game: {
  UIMgr: typeof UIMgr;
  TaskModule: typeof TaskModule;
  see(path: string): { shown: boolean } | undefined;
};

const [HONEY, TICKET, CRYSTAL] = [30000001, 30000016, 34200001];
/** Distance between two hero cards. */
const CARD_DISTANCE = 206;
const [HOUR, DAY] = [3600, 86_400];

const host = new GameHost();
let player: Player;
/** The next midnight that doesn't begin a week, in seconds. */
let midnight = Math.floor(Date.now() / 1000);
do midnight += untilNextDay(midnight);
while (weekOf(midnight) !== weekOf(midnight - 1));
runClockFrom(midnight - HOUR);

/** For `host.join`: a new player who has passed 19 stages, with plenty of items and money. */
function withProgress(newcomer: ServerPlayer): void {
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

/** Saves a picture while the page's time stands still. */
async function saveStill(name: string): Promise<void> {
  await player.setPace(0);
  await player.savePicture(name);
  await player.setPace(PACE);
}

/** Advances the server's clock to a time, in seconds. */
const turnTo = (seconds: number) => clock.advance((seconds - host.serverPlayer.world.now + 1) * 1000);

/** Progress of all tasks, as the client's stores hold it. */
const clientState = () =>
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
type Known = Awaited<ReturnType<typeof clientState>>;

const isOpen = (...names: string[]) =>
  player.run((views) => views.some((name) => game.UIMgr.Ins.isOpen(name)), names);
/** Screens that open by themselves and cover the game. */
const COVERS = ['CommonRewardView', 'NewHeroGetView', 'GashaponResultView', 'PlayerLevelUpPanel'];

/** Everything that a tap could change, as a text to compare. */
const scene = async () =>
  JSON.stringify([
    await clientState(),
    await player.run(() => {
      const { covers, mainScreen } = game.UIMgr.Ins.place;
      return [mainScreen, covers.map(({ name }) => name), game.see('hangupView/TASK')?.shown];
    }),
  ]);

/** Acts again and again until a condition holds, and closes rewards in between. Each act must change something. */
async function until(act: () => Promise<unknown>, condition: () => Promise<boolean>): Promise<void> {
  for (;;) {
    await player.dismiss(COVERS);
    if (await condition()) return;
    const before = await scene();
    await act();
    // A screen that has opened at that moment may catch the tap and ignore it.
    const hasHelped = async () =>
      (await condition()) || (await isOpen(...COVERS)) || (await scene()) !== before;
    await expect.poll(hasHelped, { timeout: TIMEOUT }).toBe(true);
  }
}
const untilKnown = (act: () => Promise<unknown>, condition: (state: Known) => boolean | undefined) =>
  until(act, async () => condition(await clientState()) === true);

/** Taps a button, and waits for the reward that follows an animation. It would cover the button at the next tap. */
const tapForReward = (button: string) => async () => {
  await player.touch(button);
  await expect.poll(() => isOpen('CommonRewardView'), { timeout: TIMEOUT }).toBe(true);
};

const openTasks = () =>
  until(
    async () => {
      const isThere = (await player.see('hangupView/TASK'))?.shown;
      await player.touch(isThere ? 'hangupView/TASK' : 'hangupView/btn_left_bottom');
    },
    () => isOpen('TaskView'),
  );

/** Taps the button in a task's row. */
async function press(words: string): Promise<void> {
  // The rows appear one after another.
  await player.waitForText(words, TIMEOUT);
  await player.aim();
  const { x, width } = await player.find('taskView/rowButton[1]');
  const row = (await player.texts()).find(({ text }) => text.startsWith(words));
  if (row) await player.page.touchscreen.tap(x + width / 2, row.y + 30);
}

async function showTab(place: number): Promise<void> {
  const { x, y, width } = await player.find('taskView/bottomTabbar');
  await player.page.touchscreen.tap(x + width / 3, y + 78 + 167 * place);
}

/** Buttons that lead back from screens without the bottom menu. */
const exits: Record<string, string> = {
  GashaponMainView: 'gashaponMainView/btn_close',
  ShopRefreshView: 'shopRefreshView/btn_close',
};

/** Opens the screen to which a task leads, does the task there, and comes back. */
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

it('tasks lead to their screens, are claimed one by one or all at once, and unlock reward boxes', async () => {
  player = await host.join(withProgress, { touch: true, stays: true });
  await openTasks();
  await untilKnown(
    () => press('登录'),
    ({ day }) => day[TaskDeed.LoginDay].isClaimed,
  );
  const hero = async () => {
    const { x, y, width, height } = await player.find('heroMainView/upLevelBtn');
    await player.page.touchscreen.tap(x + width / 2 + CARD_DISTANCE, y + height / 2);
  };
  await follow('提升英雄等级', 'HeroMainView', hero, ({ day }) => day[TaskDeed.HeroUpGradeTimes].done >= 5);
  await follow(
    '招募1次',
    'GashaponMainView',
    tapForReward('gashaponMainView/btn_10'),
    ({ week }) => week[TaskDeed.HighGashaponTimes].done >= 20,
  );
  await follow(
    '开启水晶',
    'CrystalTowerMainView',
    tapForReward('crystal_list/open_btn'),
    ({ week }) => week[TaskDeed.CrystalTowerOpenTowerBox].done >= 30,
  );
  await openTasks();
  await untilKnown(
    () => press('提升英雄等级'),
    ({ day }) => day[TaskDeed.HeroUpGradeTimes].isClaimed,
  );
  await saveStill('tasks-day');
  const buy = async () =>
    player.touch((await isOpen('ShopBuyNumView')) ? 'shopBuyNumView/btn_buy' : 'shopRefreshView/goodsButton');
  await follow('在黑市购买', 'ShopRefreshView', buy, ({ day }) => day[TaskDeed.ShopBuyTimes].done >= 1);

  // Claims all remaining tasks at once, then the reward boxes.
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
  // The next achievement of its kind replaces a claimed one.
  const chest = 'achievement_task_view/icon';
  const claimNext = () => player.touch('achievement_task_view/"领取"');
  await untilKnown(claimNext, ({ ever }) => ever[TaskDeed.HangUpSystemSection].code === 11002);
  await untilKnown(claimNext, ({ ever }) => ever[TaskDeed.HighGashaponTimes].code === 11020);
  // The chest sways until its reward is claimed, and `touch` would wait for it to stand still.
  const openChest = async () => {
    const seen = await player.see(chest);
    if (seen) await player.page.touchscreen.tap(...middle(seen));
  };
  await untilKnown(openChest, ({ levels }) => levels.length === 2);
  await saveStill('tasks-ever');
});

/** Progress of the tasks that only advance by what the player does. */
async function activeProgress() {
  const { day, week, ever, ...rest } = await clientState();
  const { HeroUpGradeTimes, HighGashaponTimes, CrystalTowerOpenTowerBox, ShopBuyTimes } = TaskDeed;
  const kinds = [HeroUpGradeTimes, HighGashaponTimes, CrystalTowerOpenTowerBox, ShopBuyTimes];
  return { ...rest, tasks: [day, week, ever].map((tasks) => kinds.flatMap((kind) => tasks[kind] ?? [])) };
}

it('progress outlasts a reload and a reconnect; midnight resets only the daily tasks, and Monday the weekly ones', async () => {
  const evening = await activeProgress();
  // Strong heroes pass the stage that completes an achievement.
  for (const hero of heroesOf(host.serverPlayer).heroes) hero.level = 100;
  const foughtDt = host.serverPlayer.world.now + 60;
  Object.assign(adventureOf(host.serverPlayer), { section: 20, round: 1, offered: [], foughtDt });
  await player.reload();
  const checkProgress = async () => {
    await player.find(GAME, TIMEOUT);
    await expect.poll(activeProgress, { timeout: TIMEOUT }).toEqual(evening);
  };
  // A toast reports the achievement, and leads to its reward.
  await player.tapInTime('taskPopMsgView/toast', checkProgress, TIMEOUT);
  await player.find('achievement_task_view/cur_level_lb');
  await player.savePicture('tasks-toast');

  const { serverPlayer } = host;
  serverPlayer.connection.close();
  await expect.poll(() => host.serverPlayer !== serverPlayer, { timeout: TIMEOUT }).toBe(true);
  await player.waitForAnswers();
  expect(await activeProgress()).toEqual(evening);

  // Midnight passes during the game, and some days later a Monday begins.
  const resetTasks = (tasks: (typeof evening.tasks)[number]) =>
    tasks.map(({ code }) => ({ code, done: 0, isClaimed: false }));
  const [day, week, ever] = evening.tasks;
  await turnTo(midnight);
  const morning = { ...evening, dayBoxes: [], tasks: [resetTasks(day), week, ever] };
  await expect.poll(activeProgress, { timeout: TIMEOUT }).toEqual(morning);
  const loginDay = async () => (await clientState()).day[TaskDeed.LoginDay];
  await expect.poll(loginDay, { timeout: TIMEOUT }).toMatchObject({ done: 1, isClaimed: false });
  let monday = midnight;
  while (weekOf(monday) === weekOf(midnight)) monday += DAY;
  await turnTo(monday);
  const weekLater = { ...morning, weekBoxes: [], tasks: [resetTasks(day), resetTasks(week), ever] };
  await expect.poll(activeProgress, { timeout: TIMEOUT }).toEqual(weekLater);
});
