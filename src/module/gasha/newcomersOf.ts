import { EntityType } from '#proxy/proto/CommonProto';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';

/** New heroes from a draw. Those whom the player already had come as shards instead. */
export const newcomersOf = ({ rewardShow }: MakeGashaponR_Gashapon_S2C): SReward_GameDef_S2C[] =>
  [...rewardShow].filter(({ type }) => type === EntityType.EEntityTypeHero);
