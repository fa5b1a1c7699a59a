import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Player } from './Player';

/**
 * Items that do something when they are used, by their codes: `itemUses[Item.Ticket] = (player, num) => { … }`. Who
 * holds them sees them in his bag; the feature answers what they bring, or tells what has changed by a push of its own.
 */
export const itemUses: Record<
  number,
  (player: Player, num: number) => SClientReward_GameDef_S2C | undefined
> = {};
