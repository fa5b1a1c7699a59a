import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { page } from '#engine/host/page';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';

/** Reports a friend's invitation link that has opened the game, which rewards the friend. Each link counts once. */
export function takeInvitation(): void {
  const links = page.onShowQuery;
  const link = links?.[ON_SHOW_DATA_TYPE.HangUpBind] as { friendId?: unknown } | undefined;
  if (!links || !link) return;
  delete links[ON_SHOW_DATA_TYPE.HangUpBind];
  // Checked, as links can be forged.
  const text = String(link.friendId);
  const playerId = /^\d+$/.test(text) ? Number(text) : 0;
  if (playerId && Number.isSafeInteger(playerId)) {
    HangUpSystemProxy.Ins.ClickWeChatHangUpLinkRequest({ playerId }, []);
  }
}
