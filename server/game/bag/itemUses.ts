import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Player } from '../Player';

/**
 * Functions for items that players can use from their bag, by code: `itemUses[Item.Ticket] = (player, num) => { … }`.
 * They return the reward, or push what has changed themselves.
 */
export const itemUses: Record<
  number,
  (player: Player, num: number) => SClientReward_GameDef_S2C | undefined
> = {};
