import { ConstLO } from '#config/table/ConstLO';
import { proofs } from '#core/agent/proofs';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { isWebPicture } from '#rules/player/portraits';
import { readJson } from '#runtime/readJson';

/**
 * Where a player's picture lies: in the game, or on the web. Players choose that text, and everybody who sees them
 * loads it, so a web address must be one from its first letter on, and of a host that the build allows.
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
