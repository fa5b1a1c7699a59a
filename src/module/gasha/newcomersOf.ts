import { EntityType } from '#proxy/proto/CommonProto';
import type { SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';

/** Heroes who have joined with a draw. Those whom the player knew bring shards. */
export const newcomersOf = ({ rewardShow }: MakeGashaponR_Gashapon_S2C): SReward_GameDef_S2C[] =>
  [...rewardShow].filter(({ type }) => type === EntityType.EEntityTypeHero);
