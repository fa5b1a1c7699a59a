import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { takeSender } from '#core/sdk/sharedLinks';
import { sendWithRetry } from '#module/net/sendWithRetry';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

/** Reports a friend's invitation link that has opened the game, which rewards the friend. */
export function takeInvitation(): void {
  const playerId = takeSender(ON_SHOW_DATA_TYPE.HangUpBind);
  if (playerId) {
    sendWithRetry((args) => HangUpSystemProxy.Ins.ClickWeChatHangUpLinkRequest({ playerId }, args));
  }
}
