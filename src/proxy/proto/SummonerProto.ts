import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, Summoner_GameDef_S2C, Title_GameDef_S2C } from './GameDefProto';

/** What a request was for: the `source` among its arguments, which come back with the reply. Never sent. */
export enum SummonerProxyCallEnum {
  ActivateDestinyAnim = 1,
  UpdateDestinySkill = 2,
}

const changed = {
  err: optional(1, 'uint32'),
  info: optional(2, () => Summoner_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
};

export class GetSummonerInfo_Summoner_C2S extends message({}) {}

export class GetSummonerInfoR_Summoner_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => Summoner_GameDef_S2C),
}) {}

export class UpGradeSummoner_Summoner_C2S extends message({
  /** Levels to gain. */
  num: optional(1, 'uint32'),
}) {}

export class UpGradeSummonerR_Summoner_S2C extends message(changed) {}

export class UpSectionSummoner_Summoner_C2S extends message({}) {}

export class UpSectionSummonerR_Summoner_S2C extends message(changed) {}

/** Activates the next level of the destiny book. */
export class ActivateDestiny_Summoner_C2S extends message({}) {}

export class ActivateDestinyR_Summoner_S2C extends message(changed) {}

export class ChangeDestinyFormation_Summoner_C2S extends message({
  /** Slot to the destiny level whose skill it holds. */
  formation: map(1, 'uint32', 'uint64'),
}) {}

export class ChangeDestinyFormationR_Summoner_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => Summoner_GameDef_S2C),
}) {}

const titles = {
  err: optional(1, 'uint32'),
  /** The titles that the player owns. */
  titleList: repeated(2, () => Title_GameDef_S2C),
  /** The title that is shown; 0: none. */
  worn: optional(3, 'int32'),
};

export class GetTitleInfo_Summoner_C2S extends message({}) {}

export class GetTitleInfoR_Summoner_S2C extends message(titles) {}

export class ActivateTitle_Summoner_C2S extends message({ id: optional(1, 'int32') }) {}

export class ActivateTitleR_Summoner_S2C extends message({
  ...titles,
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

export class PutOnTitle_Summoner_C2S extends message({ id: optional(1, 'int32') }) {}

export class PutOnTitleR_Summoner_S2C extends message(titles) {}
