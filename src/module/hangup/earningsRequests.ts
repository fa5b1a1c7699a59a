import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

/** What the screens around the pot and the torch ask the server for. The store hears the answers. */
export const earningsRequests = {
  /** What lies in the pot now. */
  refresh(): void {
    HangUpSystemProxy.Ins.GetHangUpInfoRequest([]);
  },
  claim(): void {
    HangUpSystemProxy.Ins.GetHangUpRewardsRequest([]);
  },
  /** Lights one torch, or adds its time to that of the same kind. */
  lightTorch(code: number, onEnd: () => void): void {
    const message = { code, num: 1 };
    // The reply tells how much time came from what was asked for.
    HangUpSystemProxy.Ins.UseTurretRequest(message, [message, new RequestWaiter(onEnd, onEnd)]);
  },
};
