import { type Ending, RequestGate } from '#extension/socket/RequestGate';
import { askForGains } from '#module/net/lateGains';
import type { RefiningPayment } from '#proxy/proto/FishingProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';

const gate = new RequestGate();
const activations = new RequestGate();

/**
 * Requests of the fishing panels, one at a time except for `activate`: while one is under way, others aren't sent. `end`
 * is called once, after the store has taken the reply or the request has failed.
 */
export const fishingRequests = {
  gate,
  /** Raises a piece of tackle by one level, or by a breakthrough where the level asks for one. */
  upgrade(code: number, end: Ending): void {
    gate.ask((args) => FishingProxy.Ins.FishingEquipUpGradeRequest({ code }, args), end);
  },
  /** After a lost answer, the next refining would replace attributes that the player hasn't seen, so it waits. */
  refine(code: number, useType: RefiningPayment, end: Ending): void {
    const send = (args: unknown[]) =>
      FishingProxy.Ins.FishingEquipRefreshAttrRequest({ code, useType }, args);
    askForGains(gate, send, end);
  },
  /** Replaces a piece's refined attributes by those of the last refining. */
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
  /** Activates an entry of the fishing book. Players tap several of them in quick succession. */
  activate(entry: number): void {
    const send = (args: unknown[]) =>
      FishingProxy.Ins.ActiveHandBookRequest({ code: entry }, [entry, ...args]);
    activations.ask(send, undefined, entry);
  },
  openChest(chapterId: number): void {
    askForGains(gate, (args) => FishingProxy.Ins.GetHandbookTargetRewardRequest({ chapterId }, args));
  },
};
