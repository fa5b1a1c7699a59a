import { RequestGate } from '#extension/socket/RequestGate';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

const torches = new RequestGate();

/** What the screens around the pot and the torch ask the server for. The store hears the answers. */
export const earningsRequests = {
  /** What lies in the pot now. */
  refresh(): void {
    HangUpSystemProxy.Ins.GetHangUpInfoRequest([]);
  },
  claim(): void {
    HangUpSystemProxy.Ins.GetHangUpRewardsRequest([]);
  },
  /** Lights one torch, or adds its time to that of the same kind. Two taps in a hurry light one. */
  lightTorch(code: number): void {
    const message = { code, num: 1 };
    // The reply tells how much time came from what was asked for.
    torches.ask((args) => HangUpSystemProxy.Ins.UseTurretRequest(message, [message, ...args]));
  },
};
