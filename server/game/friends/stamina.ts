import { Feature } from '#proxy/proto/CommonProto';
import type { PowerInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand, ErrorCode } from '../../ErrorCode';
import { buyTries } from '../buyTries';
import { constNumber } from '../constants';
import { dayOf, renew } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import { addTries, recoverTries, spendTries } from '../recoveringTries';

/** Number of points up to which stamina recovers by itself. */
const RECOVERY_LIMIT = 20;

const own = part('FriendPower', () => ({
  count: RECOVERY_LIMIT,
  /** When the last point recovered. */
  since: 0,
  waited: 0,
  /** Day that `bought` belongs to. */
  day: 0,
  bought: 0,
  /** Number of cans ever captured. */
  captures: 0,
}));

function current(player: Player) {
  const state = own(player);
  const { now } = player.world;
  const period = constNumber('FriendRecoverPowerCD');
  recoverTries(state, RECOVERY_LIMIT, period, now);
  renew(state, 'day', dayOf(now), { bought: 0 });
  return state;
}

/** The message about the player's stamina, which cans and pets cost. */
export function staminaOf(player: Player): Plain<PowerInfo_Friend_S2C> {
  const { count, since, bought, captures } = current(player);
  return {
    power: count,
    recoverDt: count < RECOVERY_LIMIT ? since : 0,
    buyPowerTimes: bought,
    capCount: captures,
  };
}

export const capturesOf = (player: Player): number => own(player).captures;

export function countCapture(player: Player): void {
  own(player).captures++;
}

/** Takes stamina; refused if there isn't enough. */
export function spendStamina(player: Player, points: number): void {
  const state = current(player);
  demand(state.count >= points, ErrorCode.NoStamina);
  spendTries(state, points, RECOVERY_LIMIT, player.world.now);
}

export function buyStamina(player: Player, num: number): SClientCost_GameDef_S2C {
  const state = current(player);
  const cost = buyTries(player, Feature.FriendPower, state.bought, num);
  state.bought += num;
  addTries(state, num, RECOVERY_LIMIT, player.world.now);
  return cost;
}
