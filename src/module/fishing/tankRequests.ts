import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C as Reward } from '#proxy/proto/GameDefProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { FishingModule } from './FishingModule';

const gate = new RequestGate();
/** By fish: one that is being sold still lies in the tank. */
const sales = new RequestGate();

/** One heap of coins in place of many. */
function heap([whole, ...others]: readonly Reward[]): Reward | undefined {
  for (const coins of others.flatMap(({ money }) => [...money])) {
    const same = whole.money.find(({ code }) => code === coins.code);
    if (same) same.num += coins.num;
    else whole.money.add(coins);
  }
  return whole;
}

/** What the tank's screens ask the server for. The store hears the answers first. */
export const tankRequests = {
  enlarge(): void {
    gate.ask((args) => FishingProxy.Ins.UpLevelRequest(args));
  },

  /** Fish of the tank. What they bring shows once the last of them is gone. */
  sell(uuids: readonly string[]): void {
    const left = uuids.filter((uuid) => !sales.isAsking(uuid));
    const prices: Reward[] = [];
    let open = left.length;
    const end = () => {
      open--;
      // Nothing of it reaches the next player.
      if (!open && FishingModule.Ins.fishingInfo)
        EntityDataParser.Ins.handleClientRewardAndCost(heap(prices));
    };
    for (const uuid of left) {
      sales.ask(
        (args) => FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, prices, ...args]),
        end,
        uuid,
      );
    }
  },

  /** Sells a fish of the tank and puts the catch in its place. */
  swap(uuid: string, end: () => void): void {
    gate.ask(
      (args) => FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, false, ...args]),
      (failure) => {
        if (failure) return;
        FishingModule.Ins.placeFish();
        end();
      },
    );
  },
};
