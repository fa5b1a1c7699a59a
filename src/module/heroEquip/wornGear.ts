import type { Equip_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A hero's record and equipment in a numbered team. Set by the store of these teams. */
export const teamGear = {
  hero: (_teamId: number, _heroUuid: string): Hero_GameDef_S2C | undefined => undefined,
  equips: (_teamId: number, _heroUuid: string): Equip_GameDef_S2C[] => [],
};
