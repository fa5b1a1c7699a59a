import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { BagModule } from '#module/bag/BagModule';
import { isUnsure, missGains } from '#module/net/lateGains';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { CrystalTowerProxy } from '#proxy/proxy/CrystalTowerProxy';

/** Takes what opened crystals have brought: all of it is in the stores already. */
export type CrystalsOpened = (rewards: RewardList | undefined, count?: number, crystal?: number) => void;

/** What the crystal screen asks the server for. `onEnd` is called however it ends. */
export const crystalRequests = {
  open(crystal: number, count: number, rewardCallback: CrystalsOpened, onEnd?: () => void): void {
    const { Ins: bag } = BagModule;
    const how = { isUseCrystal: true, rewardCallback, useCount: count, useItemCode: crystal };
    const end = (failure?: RequestFailure) => {
      missGains(bag, failure);
      onEnd?.();
    };
    if (isUnsure(bag)) onEnd?.();
    else {
      const waiter = new RequestWaiter(() => end(), end);
      BagProxy.Ins.UsePropBySortRequest({ code: crystal, num: count }, [how, waiter]);
    }
  },
  /** The reward of the next score target. */
  claimTarget(onClaimed: () => void, onEnd: () => void): void {
    const args = [onClaimed, new RequestWaiter(onEnd, onEnd)];
    CrystalTowerProxy.Ins.ReceiveTargetRewardRequest({ code: 0 }, args);
  },
};
