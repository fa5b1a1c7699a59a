import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import type { RefiningPayment } from '#proxy/proto/FishingProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';

const gate = new RequestGate();

/**
 * What the panels ask the server for. The store hears the answers first; then the ending is told, once, however the
 * request ends. While one is under way, others aren't sent.
 */
export const fishingRequests = {
  get isBusy(): boolean {
    return gate.isBusy;
  },
  /** The next level of a piece of tackle, also where it takes a breakthrough. */
  upgrade(code: number, end: Ending): void {
    gate.ask((args) => FishingProxy.Ins.FishingEquipUpGradeRequest({ code }, args), end);
  },
  refine(code: number, useType: RefiningPayment, end: Ending): void {
    gate.ask((args) => FishingProxy.Ins.FishingEquipRefreshAttrRequest({ code, useType }, args), end);
  },
  /** Puts the attributes of the last refining in force. */
  keepRefined(code: number, end: Ending): void {
    gate.ask((args) => FishingProxy.Ins.FishingEquipSaveAttrRequest({ code }, args), end);
  },
  breakThrough(end: Ending): void {
    gate.ask((args) => FishingProxy.Ins.UpgradeFishingLevelRequest(args), end);
  },
  moveTo(ground: number): void {
    gate.ask((args) => FishingProxy.Ins.FishingToGroundRequest({ code: ground }, args));
  },
  buyPower(num: number): void {
    gate.ask((args) => FishingProxy.Ins.BuyPowerRequest({ num }, args));
  },
  useBait(code: number): void {
    gate.ask((args) => FishingProxy.Ins.UseBaitRequest({ code }, args));
  },
  activate(entry: number): void {
    gate.ask((args) => FishingProxy.Ins.ActiveHandBookRequest({ code: entry }, [entry, ...args]));
  },
  openChest(chapterId: number): void {
    gate.ask((args) => FishingProxy.Ins.GetHandbookTargetRewardRequest({ chapterId }, args));
  },
};
