import type { Feature } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { publicBuyCost } from '#rules/growth/shops';
import { demand } from '../ErrorCode';
import { amountsOf, take } from './entities';
import type { Player } from './Player';

const MOST_AT_ONCE = 100;

/** Pays for so many more tries of a feature, after those that were bought before. What has no price isn't sold. */
export function buyTries(
  player: Player,
  feature: Feature,
  bought: number,
  num: number,
): SClientCost_GameDef_S2C {
  demand(num >= 1 && num <= MOST_AT_ONCE);
  const prices = Array.from({ length: num }, (_, i) => publicBuyCost(feature, bought + i)?.costs);
  demand(prices.every((price) => price));
  return take(player, prices.flatMap(amountsOf));
}
