import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { page } from '#engine/host/page';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

/** The link that opened the game may come from a friend, whom that helps. Each link counts once. */
export function takeInvitation(): void {
  const links = page.onShowQuery;
  const link = links?.[ON_SHOW_DATA_TYPE.HangUpBind] as { friendId?: unknown } | undefined;
  if (!links || !link) return;
  delete links[ON_SHOW_DATA_TYPE.HangUpBind];
  // Anybody can write a link.
  const text = String(link.friendId);
  const playerId = /^\d+$/.test(text) ? Number(text) : 0;
  if (playerId && Number.isSafeInteger(playerId)) {
    HangUpSystemProxy.Ins.ClickWeChatHangUpLinkRequest({ playerId }, []);
  }
}
