import type { Triple } from '#config/column/columns';
import { constAmounts } from '#config/constants';
import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import { TaskModule } from '#module/task/TaskModule';
import type { TaskVO } from '#module/task/Vos/TaskVO';
import { TaskProxy } from '#proxy/proxy/TaskProxy';
import { i18n } from '#runtime/i18n';

/** Orders with at least this many stars are exchanged only after a confirmation. */
const CONFIRMED_STARS = 4;
const gate = new RequestGate();

/** Price of exchanging an order; its first entry is the ticket. */
export const refreshCosts = (): readonly Triple[] => constAmounts('FishingRefreshDailyTaskCost');

/** Difficulty of an order, 1 to 4. Harder orders pay better. */
export const starsOf = ({ config }: TaskVO): number => (config && 'level' in config ? config.level : 0);

/** Exchanges an order for another one, if the player can pay for it. */
export function refreshOrder(order: TaskVO): void {
  const cost = refreshCosts();
  if (order.isDone) PopMgr.Ins.addMidMsg(i18n('任务已完成无法刷新'));
  else if (!EntityDataLoader.Ins.checkEnough(cost)) PopMgr.Ins.addMidMsg(i18n('订单刷新券不足'));
  else if (starsOf(order) < CONFIRMED_STARS) replace(order);
  else
    CommonModule.Ins.showCommonTip({
      customTips: i18n('是否确定消耗'),
      cost: cost.slice(0, 1),
      costTips: '来进行订单刷新？',
      onConfirm: () => {
        // While the dialog was open, auto fishing may have completed the order, or a new day replaced it.
        const present = TaskModule.Ins.getFishingDailyTask()?.get(order.code);
        if (present?.isDone) PopMgr.Ins.addMidMsg(i18n('任务已完成无法刷新'));
        else if (present) replace(present);
      },
    });
}

/** The reply isn't needed: the server pushes the new orders and the remaining tickets. */
function replace({ code }: TaskVO): void {
  gate.ask((args) => TaskProxy.Ins.ReplaceFishTaskRequest({ code }, args));
}
