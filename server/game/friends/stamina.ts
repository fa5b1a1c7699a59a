import { constNumber } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import type { PowerInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { demand, ErrorCode } from '../../ErrorCode';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import { RecoveringTries } from '../tries/RecoveringTries';

/** Number of points up to which stamina recovers by itself. */
const RECOVERY_LIMIT = 20;

/** Stamina, which cans and pets cost. */
export const stamina = new RecoveringTries(
  'FriendPower',
  () => RECOVERY_LIMIT,
  () => constNumber('FriendRecoverPowerCD'),
  { feature: Feature.FriendPower },
);

const own = part('FriendPower', () => ({
  /** Number of cans ever captured. */
  captures: 0,
}));

/** The message about the player's stamina. */
export function staminaOf(player: Player): Plain<PowerInfo_Friend_S2C> {
  const { count, since, bought } = stamina.of(player);
  return {
    power: count,
    recoverDt: count < RECOVERY_LIMIT ? since : 0,
    buyPowerTimes: bought,
    capCount: capturesOf(player),
  };
}

export const capturesOf = (player: Player): number => own(player).captures;

export function countCapture(player: Player): void {
  own(player).captures++;
}

/** Takes stamina; refused if there isn't enough. */
export function spendStamina(player: Player, points: number): void {
  demand(stamina.left(player) >= points, ErrorCode.NoStamina);
  stamina.use(player, points);
}
