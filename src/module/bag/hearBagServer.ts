import { ItemLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { i18n } from '#runtime/i18n';
import type { BagModule } from './BagModule';
import { BagModuleEventType } from './BagModuleEventType';

/** Optional argument of a request that combines pieces. */
interface CompoundArgs {
  readonly blockShowReward?: boolean;
}

/** Optional argument of a request that uses items from the bag. */
export interface UseArgs {
  /** What was used. Shown if it brings no reward to show, such as a ticket for further tries. */
  readonly used: { readonly code: number; readonly num: number };
}

/** Optional argument of a request that opens several boxes. */
interface OpenArgs {
  /** Whether the caller shows the rewards itself, in `rewardCallback`. */
  readonly isUseCrystal?: boolean;
  readonly rewardCallback?: (rewards: RewardList, useCount?: number, useItemCode?: number) => void;
  readonly useCount?: number;
  readonly useItemCode?: number;
}

/** Passes the server's messages about items to the bag. */
export function hearBagServer(bag: BagModule): void {
  const proxy = BagProxy.Ins;
  const parser = EntityDataParser.Ins;

  proxy.listen('GetPlayerItemR', (_, [{ items }]) => {
    bag.updateItemInfo(items);
    bag.completeData();
  });

  proxy.listen('UsePropR', (_, [{ clientReward, clientCost }, args]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
    const { used } = (args[0] ?? {}) as Partial<UseArgs>;
    if (used && !clientReward) {
      const name = ItemLO.get(used.code)?.name ?? '';
      PopMgr.Ins.show(i18n('已使用：${0} x${1}', name, used.num));
    }
    bag.dispatchEvent(BagModuleEventType.UseBagItem);
  });

  proxy.listen('CompoundR', (_, [reply, args]) => {
    const { blockShowReward } = (args[0] ?? {}) as CompoundArgs;
    parser.handleClientRewardAndCost(reply.clientReward, reply.clientCost, !blockShowReward);
    bag.dispatchEvent(BagModuleEventType.CompoundBagItem, reply);
  });

  proxy.listen('SellPropR', (_, [{ clientReward, clientCost }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
  });

  proxy.listen('UsePropBySortR', (_, [{ err, clientReward, clientCost, rewardShow }, args]) => {
    if (err) return;
    const { isUseCrystal, rewardCallback, useCount, useItemCode } = (args[0] ?? {}) as OpenArgs;
    parser.handleClientRewardAndCost(clientReward, clientCost, !isUseCrystal);
    if (isUseCrystal) rewardCallback?.(EntityDataLoader.Ins.getRewardList(rewardShow), useCount, useItemCode);
    bag.dispatchEvent(BagModuleEventType.UseBagItem);
  });

  proxy.listen('SyncItemMoneyP', (_, [{ playerMoney, items }]) => {
    // The wallet has taken over the amounts, so money that is still on the reward screen must not be added again.
    if (playerMoney) parser.settle(EntityType.EEntityTypeMoney);
    for (const item of items) bag.updateItem(item);
  });
}
