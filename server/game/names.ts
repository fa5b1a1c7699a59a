import { faultOfName } from '#rules/player/roleNames';
import { demand, ErrorCode } from '../ErrorCode';
import type { Player } from './Player';
import { isNeighboursName } from './people/neighbours';

/** Nobody may pass for the staff, or insult with a name. A part of a name counts, in any case. */
const forbidden = [
  '官方',
  '客服',
  '管理员',
  '系统',
  'admin',
  'official',
  'gamemaster',
  'moderator',
  '傻逼',
  '操你',
  '他妈',
  '混蛋',
  'fuck',
  'shit',
  'bitch',
  'nigger',
  'hitler',
];

/** For whatever players write that others will read for long. */
export function demandHarmless(text: string): void {
  const lower = text.toLowerCase();
  demand(!forbidden.some((word) => lower.includes(word)), ErrorCode.ForbiddenWords);
}

/** Says why a player can't have this name, if he can't. */
export function demandName({ world, role }: Player, name: string): void {
  demand(faultOfName(name) === undefined);
  demandHarmless(name);
  demand(!world.accounts.isNameTaken(name, role.id) && !isNeighboursName(name), ErrorCode.NameTaken);
}
