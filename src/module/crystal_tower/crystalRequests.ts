import { RequestGate } from '#extension/socket/RequestGate';
import type { RewardList } from '#framework/service/entity/RewardList';
import { askForGains } from '#module/net/lateGains';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { CrystalTowerProxy } from '#proxy/proxy/CrystalTowerProxy';

/** Called with the rewards of opened crystals, which are in the stores already. */
export type CrystalsOpened = (rewards: RewardList | undefined, count?: number, crystal?: number) => void;

/** One request at a time for each kind of crystal, as its row and the reward screen both offer to open it. */
const openings = new RequestGate();
const targets = new RequestGate();

/** Requests of the crystal screen. */
export const crystalRequests = {
  open(crystal: number, count: number, rewardCallback: CrystalsOpened): void {
    const how = { isUseCrystal: true, rewardCallback, useCount: count, useItemCode: crystal };
    const send = (args: unknown[]) =>
      BagProxy.Ins.UsePropBySortRequest({ code: crystal, num: count }, [how, ...args]);
    askForGains(openings, send, undefined, crystal);
  },
  /** Claims the reward of the next score target. */
  claimTarget(): void {
    const send = (args: unknown[]) => CrystalTowerProxy.Ins.ReceiveTargetRewardRequest({ code: 0 }, args);
    askForGains(targets, send);
  },
};
