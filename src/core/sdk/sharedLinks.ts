import type { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { dropParameter, page, pageAddress } from '#engine/host/page';

/** Query parameter of shared links: the kind of share and the sender's player id, such as "3.100001". */
export const SHARE_PARAMETER = 'share';

/** Makes the data of a shared link available where a host would put it. */
export function readShareLink(): void {
  const [type, friendId] =
    new URLSearchParams(pageAddress().split('?')[1]).get(SHARE_PARAMETER)?.split('.') ?? [];
  if (friendId) page.onShowQuery = { ...page.onShowQuery, [Number(type)]: { friendId } };
}

/** The id of the player whose shared link has opened the game, or 0. Each link counts once, even if the page reloads. */
export function takeSender(type: ON_SHOW_DATA_TYPE): number {
  const links = page.onShowQuery;
  const link = links?.[type] as { friendId?: unknown } | undefined;
  if (!links || !link) return 0;
  delete links[type];
  dropParameter(SHARE_PARAMETER);
  // Checked, as links can be forged.
  const text = String(link.friendId);
  const id = /^\d+$/.test(text) ? Number(text) : 0;
  return Number.isSafeInteger(id) ? id : 0;
}
