import { ConstLO } from '#config/table/ConstLO';
import { proofs } from '#core/agent/proofs';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { readJson } from '#framework/runtime/readJson';

/**
 * Where a player's picture lies: in the game, or on the web. Players choose that text, and everybody who sees them
 * loads it, so a web address must be one from its first letter on, and of a host that the build allows, if it names any.
 */
export function avatarPicture(avatar = ''): string {
  if (isAllowed(avatar)) return avatar;
  const isName = avatar && !avatar.includes(':');
  return ResPathUtils.getShuzhiPath(isName ? avatar : defaultAvatar());
}

function isAllowed(address: string): boolean {
  if (!address.startsWith('https://') || !URL.canParse(address)) return false;
  const { avatarHosts } = proofs;
  return !avatarHosts.length || avatarHosts.includes(new URL(address).host);
}

function defaultAvatar(): string {
  const [first = ''] = readJson<string[]>(ConstLO.get('DefaultAvatar')?.constValue) ?? [];
  return String(first);
}
