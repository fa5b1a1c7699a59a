import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, Summoner_GameDef_S2C, SummonerDerma_GameDef_S2C } from './GameDefProto';

export class GetSummonerDermaInfo_SummonerDerma_C2S extends message({}) {}

export class GetSummonerDermaInfoR_SummonerDerma_S2C extends message({
  err: optional(1, 'uint32'),
  /** Every skin that was ever activated. */
  historyList: repeated(2, () => SummonerDerma_GameDef_S2C),
  /** The skins that the player owns. */
  dermaList: repeated(3, () => SummonerDerma_GameDef_S2C),
  /** The skins whose handbook point is claimed. */
  handbookList: repeated(4, 'uint32'),
}) {}

export class PutOnSummonerDerma_SummonerDerma_C2S extends message({ uuid: optional(1, 'string') }) {}

export class PutOnSummonerDermaR_SummonerDerma_S2C extends message({
  err: optional(1, 'uint32'),
  summonerInfo: optional(2, () => Summoner_GameDef_S2C),
  /** The skin put on and the one taken off. */
  dermaList: repeated(3, () => SummonerDerma_GameDef_S2C),
}) {}

export class ActivateSummonerDerma_SummonerDerma_C2S extends message({
  /** The skin's code. */
  id: optional(1, 'uint32'),
}) {}

export class ActivateSummonerDermaR_SummonerDerma_S2C extends message({
  err: optional(1, 'uint32'),
  /** The new skin. */
  historyList: repeated(2, () => SummonerDerma_GameDef_S2C),
  dermaList: repeated(3, () => SummonerDerma_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

/** Claims a skin's handbook point. */
export class ActivateSummonerDermaHandbook_SummonerDerma_C2S extends message({
  id: optional(1, 'uint32'),
}) {}

export class ActivateSummonerDermaHandbookR_SummonerDerma_S2C extends message({
  err: optional(1, 'uint32'),
  handbookList: repeated(2, 'uint32'),
  /** Star points gained. */
  starPoint: optional(3, 'uint32'),
}) {}
