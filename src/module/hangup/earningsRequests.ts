import { RequestGate } from '#extension/socket/RequestGate';
import { askForGains } from '#module/net/lateGains';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

const torchGate = new RequestGate();
const claimGate = new RequestGate();

/** Requests of the earnings and torch screens. The store handles the replies. */
export const earningsRequests = {
  /** Requests the current earnings. */
  refresh(): void {
    HangUpSystemProxy.Ins.GetHangUpInfoRequest([]);
  },
  claim(): void {
    askForGains(claimGate, (args) => HangUpSystemProxy.Ins.GetHangUpRewardsRequest(args));
  },
  /** Lights a torch, or extends a burning one of the same kind. */
  lightTorch(code: number): void {
    const message = { code, num: 1 };
    // The handler of the reply reads the torch's code from the request.
    torchGate.ask((args) => HangUpSystemProxy.Ins.UseTurretRequest(message, [message, ...args]));
  },
};
