import { constJson } from '#config/constants';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { faultOfName } from '#rules/player/roleNames';
import { demand, ErrorCode } from '../../ErrorCode';
import { type Amount, canPay, take } from '../entities';
import type { Player } from '../Player';
import { isNeighboursName } from '../people/neighbours';

/** Words that names and texts must not contain, ignoring case: titles of the staff, and insults. */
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

/** Refuses a player's text with forbidden words. */
export function demandHarmless(text: string): void {
  const lower = text.toLowerCase();
  demand(!forbidden.some((word) => lower.includes(word)), ErrorCode.ForbiddenWords);
}

/** Refuses a name that is invalid, forbidden or taken. */
export function demandName({ world, role }: Player, name: string): void {
  demand(faultOfName(name) === undefined);
  demandHarmless(name);
  demand(!world.accounts.isNameTaken(name, role.id) && !isNeighboursName(name), ErrorCode.NameTaken);
}

/** Takes the price of a new name: the first of those under `key` in the tables that the player can pay. */
export function payForName(player: Player, key: string): SClientCost_GameDef_S2C {
  const prices = constJson<readonly (readonly Amount[])[]>(key);
  return take(player, prices.find((price) => canPay(player, price)) ?? prices[0] ?? []);
}
