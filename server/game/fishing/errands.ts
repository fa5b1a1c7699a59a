import { constAmounts } from '#config/constants';
import { FishEquipLO } from '#config/table/fishing';
import { TaskP_Task_S2C, TaskType } from '#proxy/proto/TaskProto';
import { demand, ErrorCode } from '../../ErrorCode';
import { tellItems } from '../bag/tellMoney';
import { dayOf } from '../days';
import { take } from '../entities';
import type { Player } from '../Player';
import { addTasks, canClaim, claimsOf, recordOf, tasksOf } from '../tasks/taskBook';
import { fishingOf, type Order, pieceOf, stepOf } from './angler';
import { nextGate, progressOf, tasksAt } from './growth';
import { changeOrder, ordersOf } from './orders';

/** The orders of today, or of the last earlier day. */
function ordersFor(player: Player, isOver = false): readonly Order[] {
  const { world } = player;
  const today = ordersOf(fishingOf(player), world.now, () => world.random());
  return isOver ? fishingOf(player).oldOrders : today;
}

/** The daily orders. */
addTasks(TaskType.FishingDaily, {
  span: 'today',
  page: dayOf,
  choose: (player, rows, over) =>
    ordersFor(player, Boolean(over)).flatMap((order) => rows.find(({ code }) => code === order.code) ?? []),
  progress: (player, { code, target }, over) => {
    const caught = ordersFor(player, Boolean(over)).find((order) => order.code === code)?.caught ?? 0;
    return Math.min(caught, target?.[0] ?? 0);
  },
  replace: replaceOrder,
});

/** Tasks of the angler's next breakthrough, without which the level stops. */
addTasks(TaskType.FisherBreakthrough, {
  span: 'ever',
  page: () => 0,
  areGates: true,
  choose: (player, rows) => {
    const wanted = tasksAt(nextGate(fishingOf(player)) ?? 0);
    return rows.filter(({ code }) => wanted.includes(code));
  },
  progress: (player, { subType, target }) =>
    Math.min(progressOf(fishingOf(player), subType), target?.[0] ?? 0),
});

/** The record catch that each piece of tackle needs for a higher level, now or next. */
addTasks(TaskType.FishingGearBreakthrough, {
  span: 'ever',
  page: () => 0,
  areGates: true,
  choose: (player, rows) => {
    const wanted = steps(player).map(({ nextUnlockTask }) => nextUnlockTask);
    return rows.filter(({ code }) => wanted.includes(code));
  },
  progress: (player, { code }) =>
    Number(steps(player).some(({ unlockTask, hasRecord }) => unlockTask === code && hasRecord)),
});

const steps = (player: Player) =>
  FishEquipLO.store.getValues().flatMap(({ code }) => {
    const { level, hasRecord } = pieceOf(fishingOf(player), code);
    const row = stepOf(code, level);
    return row ? { unlockTask: row.unlockTask, nextUnlockTask: row.nextUnlockTask, hasRecord } : [];
  });

/** Sends all tasks of a kind, after some have changed or were replaced. */
export function tellTasks(player: Player, kind: TaskType): void {
  const tasks = tasksOf(player, kind).map((row) => recordOf(player, kind, row));
  if (tasks.length) player.push(new TaskP_Task_S2C(), { tasks });
}

/** Replaces an order for its price. Items and tasks are pushed, as the client doesn't read them from the reply. */
function replaceOrder(player: Player, code: number): void {
  const row = tasksOf(player, TaskType.FishingDaily).find((order) => order.code === code);
  demand(row);
  demand(!canClaim(player, TaskType.FishingDaily, row), ErrorCode.OrderComplete);
  demand(!claimsOf(player, TaskType.FishingDaily).tasks.includes(code));
  const costs = constAmounts('FishingRefreshDailyTaskCost');
  take(player, costs);
  const { world } = player;
  changeOrder(fishingOf(player), code, () => world.random());
  tellItems(player, costs);
  tellTasks(player, TaskType.FishingDaily);
}
