import type { SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What the summoner's store and that of his skins tell. */
export enum SummonerModuleEventType {
  SummonerInfoUpdate = 1,
  SummonerBattleSkillUpdate = 2,
  /** A level of the destiny book is active; carries what the request was for, and the level. */
  ActivateDestinyRResponse = 3,
  SummonerSkinPutOn = 4,
  SummonerSkinActive = 5,
  SkinStarHandBookPoint = 6,
  /** He has another title, or bears another one. */
  SummonerTitleUpdate = 7,
  /** The player has more or less of what skins and titles cost. */
  PurseUpdate = 8,
}

/** What they carry. */
export interface SummonerEvents {
  [SummonerModuleEventType.SummonerInfoUpdate]: [];
  [SummonerModuleEventType.SummonerBattleSkillUpdate]: [];
  [SummonerModuleEventType.ActivateDestinyRResponse]: [reply: unknown, asked: unknown, level: unknown];
  [SummonerModuleEventType.SummonerSkinPutOn]: [skin: SummonerDerma_GameDef_S2C];
  [SummonerModuleEventType.SummonerSkinActive]: [code: number];
  [SummonerModuleEventType.SkinStarHandBookPoint]: [args: readonly unknown[]];
  [SummonerModuleEventType.SummonerTitleUpdate]: [];
  [SummonerModuleEventType.PurseUpdate]: [];
}
