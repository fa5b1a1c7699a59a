import { constJson } from '#config/constants';
import { proofs } from '#core/agent/proofs';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { isWebPicture } from '#rules/player/portraits';

/**
 * Path or web address of a player's picture. The text is chosen by the player and loaded by all who see them, so
 * only web addresses on the hosts that the build allows are used.
 */
export function avatarPicture(avatar = ''): string {
  if (isWebPicture(avatar, proofs.avatarHosts)) return avatar;
  const isName = avatar && !avatar.includes(':');
  return ResPathUtils.getShuzhiPath(isName ? avatar : defaultAvatar());
}

function defaultAvatar(): string {
  const [first = ''] = constJson<string[]>('DefaultAvatar');
  return String(first);
}
