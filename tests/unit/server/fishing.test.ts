import { beforeEach, expect, it } from 'vitest';
import { TaskLO } from '#config/table/tasks';
import type { SyncItemMoneyP_Bag_S2C } from '#proxy/proto/BagProto';
import { FishingGear, GearAttr } from '#proxy/proto/FishingProto';
import { MailType } from '#proxy/proto/MailProto';
import { type TaskP_Task_S2C, TaskType } from '#proxy/proto/TaskProto';
import { refined } from '#rules/fishing/refining';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { amountsOf, give } from '#server/game/entities';
import { fishingOf, newAngler } from '#server/game/fishing/angler';
import { cast } from '#server/game/fishing/casting';
import { fishingPower } from '#server/game/fishing/power';
import { fishAt, hook } from '#server/game/fishing/samples';
import { heroInfo } from '#server/game/heroes/hero';
import { heroesOf } from '#server/game/heroes/state';
import { lettersOf } from '#server/game/world/index';
import fishing from '#server/modules/Fishing';
import tasks from '#server/modules/Task';
import { diamonds, Item, item } from '#tables/game/codes';
import { startTestWorld, type TestPlayer } from './testWorld';

const [CRUCIAN, KOI, KING] = [160_000_101, 160_000_107, 160_000_109];
const refused = expect.objectContaining({ code: expect.any(Number) });
let anna: TestPlayer;

beforeEach(async () => {
  const testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
});

it('refuses requests that lack a condition, such as room for the catch, stamina or a record', async () => {
  const { player } = anna;
  hook(player, CRUCIAN);
  await expect(anna.ask(fishing, 'Fishing')).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'PlaceFish')).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'SellFish', { uuid: 'other' })).rejects.toEqual(refused);
  fishAt(player, { fish: undefined, power: 0 });
  await expect(anna.ask(fishing, 'Fishing')).rejects.toEqual(refused);

  give(player, [diamonds(1000), item(Item.GearStone, 100)]);
  // The player pays only for stamina up to the maximum.
  const { powerInfo, clientCost } = await anna.ask(fishing, 'BuyPower', { num: 61 });
  expect([powerInfo?.power, clientCost?.money[0].num]).toEqual([60, 300]);
  await expect(anna.ask(fishing, 'BuyPower', { num: 1 })).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'FishingEquipSaveAttr', { code: FishingGear.Rod })).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'FishingToGround', { code: 2 })).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'UpgradeFishingLevel')).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'ActiveHandBook', { code: 101 })).rejects.toEqual(refused);
  await expect(anna.ask(fishing, 'GetHandbookTargetReward', { chapterId: 9 })).rejects.toEqual(refused);

  // Gear beyond level 5 needs a record catch, which is shown as a task but can't be claimed.
  fishAt(player, { gear: { [FishingGear.Rod]: { level: 5, refined: [], offered: [], hasRecord: false } } });
  await expect(anna.ask(fishing, 'FishingEquipUpGrade', { code: FishingGear.Rod })).rejects.toEqual(refused);
  hook(player, KING, 19_300);
  await anna.ask(fishing, 'PlaceFish');
  const type = TaskType.FishingGearBreakthrough;
  const { tasks: records } = await anna.ask(tasks, 'GetTaskInfo', { type });
  const done = [...records].find(({ key }) => key);
  await expect(anna.ask(tasks, 'GetTaskReward', { type, code: done?.code })).rejects.toEqual(refused);
  const { fishEquip } = await anna.ask(fishing, 'FishingEquipUpGrade', { code: FishingGear.Rod });
  expect(fishEquip?.levelId).toBe(6);
});

it('power that is bought doesn’t take the time that the player has already waited for the next point', async () => {
  const { player } = anna;
  give(player, [diamonds(1000)]);
  const waitTime = 8 * 60;
  Object.assign(fishingPower.of(player), { count: 59, since: player.world.now - waitTime + 60 });
  await anna.ask(fishing, 'BuyPower', { num: 1 });
  await clock.advance(3600 * 1000);
  const { fishingInfo } = await anna.ask(fishing, 'Fishing');
  expect([fishingInfo?.power, fishingInfo?.recoverDt]).toEqual([59, player.world.now - waitTime + 60]);
});

it('replaces an order for a ticket, and pushes all three orders and the tickets that are left', async () => {
  const type = TaskType.FishingDaily;
  const { tasks: before } = await anna.ask(tasks, 'GetTaskInfo', { type });
  const [{ code }] = before;
  await expect(anna.ask(tasks, 'ReplaceFishTask', { code })).rejects.toEqual(refused);
  give(anna.player, [item(Item.OrderTicket, 3)]);
  anna.pushes.length = 0;
  await anna.ask(tasks, 'ReplaceFishTask', { code });
  const [tickets, orders] = anna.pushes as [SyncItemMoneyP_Bag_S2C, TaskP_Task_S2C];
  expect([...tickets.items].map(({ num }) => num)).toEqual([2]);
  expect(orders.tasks).toHaveLength(3);
  expect([...orders.tasks].slice(1).map((task) => task.code)).toEqual(
    [...before].slice(1).map((task) => task.code),
  );
  expect(orders.tasks[0].code).not.toBe(code);

  const [, done] = fishingOf(anna.player).orders;
  done.caught = 99;
  const refusal = { code: ErrorCode.OrderComplete };
  await expect(anna.ask(tasks, 'ReplaceFishTask', { code: done.code })).rejects.toMatchObject(refusal);
});

it('an order that was done and not claimed is paid by mail once its day is over', async () => {
  const { player } = anna;
  const type = TaskType.FishingDaily;
  const { tasks: orders } = await anna.ask(tasks, 'GetTaskInfo', { type });
  const [claimed, done, begun] = [...orders].map(({ code }) => ({ code, row: TaskLO.get(code) }));
  const catchAll = ({ code, row }: typeof done, less = 0) => {
    const order = fishingOf(player).orders.find((order) => order.code === code);
    if (order) order.caught = (row?.target?.[0] ?? 0) - less;
  };
  catchAll(claimed);
  await anna.ask(tasks, 'GetTaskReward', { type, code: claimed.code });
  catchAll(done);
  catchAll(begun, 1);
  for (let day = 0; day < 2; day++) {
    await clock.advance(24 * 3600 * 1000);
    await anna.ask(tasks, 'GetTaskInfo', { type });
  }
  const letters = lettersOf(player, player.id).filter(
    ({ kind }) => kind === MailType.EMailTypeDailyTaskExpReward,
  );
  const [[, paid]] = amountsOf(done.row?.rewards);
  // The day's other tasks are paid, too, but in diamonds.
  expect(letters.map(({ amounts }) => amounts).filter(([[, code]]) => code === paid)).toEqual([
    amountsOf(done.row?.rewards),
  ]);
});

it('fish in the tank make heroes stronger, and a new one replaces the oldest in a full tank', async () => {
  const { player } = anna;
  const [hero] = heroesOf(player).heroes;
  const life = () => Number((heroInfo(player, hero).attr as Record<number, number>)[2]);
  const alone = life();
  const friend = (i: number) => ({
    uuid: `${i}`,
    code: KOI,
    size: 1,
    isNewSize: false,
    isNewHandBook: false,
    dt: 1,
  });
  fishAt(player, { tank: [0, 1, 2, 3, 4, 5].map(friend) });
  expect(life()).toBeGreaterThan(alone);
  hook(player, KOI);
  anna.pushes.length = 0;
  const { fishList } = await anna.ask(fishing, 'PlaceFish');
  expect(fishList).toHaveLength(1);
  expect(JSON.stringify(anna.pushes)).toContain('"removeUuids":["0"]');
  expect((await anna.ask(fishing, 'GetFishList')).fishList).toHaveLength(6);
});

it('a rare fish that has escaped bites again, also if others bite in the meantime', () => {
  const angler = { ...newAngler(), comeback: { code: KING, casts: 3 } };
  // Each cast hooks a koi, whose line would break.
  const luck = [0.88, 0];
  const outcomes = Array.from({ length: 3 }, () => {
    let draws = 0;
    return cast(angler, 0, () => luck[draws++] ?? 0.5).code;
  });
  expect(outcomes.at(-1)).toBe(KING);
});

it('refined tackle that promises more experience brings it for small fish, too', async () => {
  const { player } = anna;
  const most = Math.max(...refined.filter(({ type }) => type === GearAttr.Master).map(({ code }) => code));
  const rod = { level: 1, refined: [most], offered: [], hasRecord: false };
  fishAt(player, { gear: { [FishingGear.Rod]: rod }, history: { [CRUCIAN]: { num: 1, maxSize: 1 } } });
  for (let i = 0; i < 10; i++) {
    hook(player, CRUCIAN);
    await anna.ask(fishing, 'SellFish', { uuid: fishingOf(player).fish?.uuid });
  }
  // Ten times two points, and five percent more.
  expect(fishingOf(player).exp).toBe(21);
});
