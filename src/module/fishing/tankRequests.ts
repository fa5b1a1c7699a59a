import { RequestGate } from '#extension/socket/RequestGate';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { askForGains } from '#module/net/lateGains';
import type { SClientReward_GameDef_S2C as Reward } from '#proxy/proto/GameDefProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { FishingModule } from './FishingModule';

const gate = new RequestGate();
/** Keyed by fish, so that one isn't sold twice while its sale is under way. */
const sales = new RequestGate();

/** Adds the money of all rewards to the first one, so that it shows as one gain. */
function mergeMoney([first, ...others]: readonly Reward[]): Reward | undefined {
  for (const coins of others.flatMap(({ money }) => [...money])) {
    const same = first.money.find(({ code }) => code === coins.code);
    if (same) same.num += coins.num;
    else first.money.add(coins);
  }
  return first;
}

/** Requests of the tank's screens. Their callbacks run after the store has taken the replies. */
export const tankRequests = {
  enlarge(): void {
    gate.ask((args) => FishingProxy.Ins.UpLevelRequest(args));
  },

  /** Sells fish of the tank. Their prices are credited together, after the last sale has ended. */
  sell(uuids: readonly string[]): void {
    const unsold = uuids.filter((uuid) => !sales.asked.has(uuid));
    if (!unsold.length) sales.mustWait();
    const prices: Reward[] = [];
    let pending = unsold.length;
    const end = () => {
      pending--;
      // Without a record the player has logged out: the prices must not go to the next player.
      if (!pending && FishingModule.Ins.fishingInfo)
        EntityDataParser.Ins.handleClientRewardAndCost(mergeMoney(prices));
    };
    for (const uuid of unsold) {
      askForGains(
        sales,
        (args) => FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, prices, ...args]),
        end,
        uuid,
      );
    }
  },

  /** Sells a fish of the tank and puts the catch in its place. */
  swap(uuid: string, end: () => void): void {
    // The answer to the last swap may have come while the player was asked.
    if (!FishingModule.Ins.currentfish) return;
    askForGains(
      gate,
      (args) => FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, false, ...args]),
      (failure) => {
        if (failure) return;
        FishingModule.Ins.placeFish();
        end();
      },
    );
  },
};
