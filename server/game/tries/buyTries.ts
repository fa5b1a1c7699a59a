import type { Feature } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { publicBuyCosts } from '#rules/growth/shops';
import { demand } from '../../ErrorCode';
import { take } from '../entities';
import type { Player } from '../Player';

/**
 * Takes the price of `num` tries of a feature. It depends on the number already bought in the period; `most` limits
 * that number. Refused if the feature has no price.
 */
export function buyTries(
  player: Player,
  feature: Feature,
  bought: number,
  num: number,
  most = Number.MAX_SAFE_INTEGER,
): SClientCost_GameDef_S2C {
  demand(num >= 1 && bought + num <= most);
  const costs = publicBuyCosts(feature, bought, num);
  demand(costs.length);
  return take(player, costs);
}
