import { ConstLO } from '#config/table/ConstLO';
import { Feature } from '#proxy/proto/CommonProto';
import type { PowerInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { triesNow } from '#rules/growth/tries';
import { demand, ErrorCode } from '../../ErrorCode';
import { buyTries } from '../buyTries';
import { bringBack, dayOf, renew } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';

/** So many points come back by themselves. */
const MOST = 20;

const own = part('FriendPower', () => ({
  count: MOST,
  since: 0,
  day: 0,
  /** On that day. */
  bought: 0,
  /** Cans, from the first one on. */
  captures: 0,
}));

function current(player: Player) {
  const state = own(player);
  const { now } = player.world;
  const period = Number(ConstLO.get('FriendRecoverPowerCD')?.constValue);
  bringBack(state, now, 'since');
  Object.assign(state, triesNow(state, MOST, period, now));
  renew(state, 'day', dayOf(now), { bought: 0 });
  return state;
}

/** What cans and pets cost, as the client knows it. */
export function staminaOf(player: Player): Plain<PowerInfo_Friend_S2C> {
  const { count, since, bought, captures } = current(player);
  return {
    power: count,
    recoverDt: count < MOST ? since : 0,
    buyPowerTimes: bought,
    capCount: captures,
  };
}

export const capturesOf = (player: Player): number => own(player).captures;

export function countCapture(player: Player): void {
  own(player).captures++;
}

export const hasStamina = (player: Player, points: number): boolean => current(player).count >= points;

/** Takes so many points or, by a refusal, none. */
export function spendStamina(player: Player, points: number): void {
  demand(hasStamina(player, points), ErrorCode.NoStamina);
  current(player).count -= points;
}

export function buyStamina(player: Player, num: number): SClientCost_GameDef_S2C {
  const state = current(player);
  const cost = buyTries(player, Feature.FriendPower, state.bought, num);
  state.bought += num;
  state.count += num;
  return cost;
}
