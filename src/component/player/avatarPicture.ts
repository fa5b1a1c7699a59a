import { ConstLO } from '#config/table/ConstLO';
import { proofs } from '#core/agent/proofs';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { isWebPicture } from '#rules/player/portraits';
import { readJson } from '#runtime/readJson';

/**
 * Path or web address of a player's picture. The text is chosen by the player and loaded by everyone who sees him, so
 * only web addresses on the hosts that the build allows are used.
 */
export function avatarPicture(avatar = ''): string {
  if (isWebPicture(avatar, proofs.avatarHosts)) return avatar;
  const isName = avatar && !avatar.includes(':');
  return ResPathUtils.getShuzhiPath(isName ? avatar : defaultAvatar());
}

function defaultAvatar(): string {
  const [first = ''] = readJson<string[]>(ConstLO.get('DefaultAvatar')?.constValue) ?? [];
  return String(first);
}
