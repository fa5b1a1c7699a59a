import type { SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Events of the stores of the summoner, the skins and the titles. */
export enum SummonerModuleEventType {
  SummonerInfoUpdate = 1,
  SummonerBattleSkillUpdate = 2,
  /** A page of the destiny book was learned; `asked` tells the request's purpose, `level` the page. */
  ActivateDestinyRResponse = 3,
  SummonerSkinPutOn = 4,
  SummonerSkinActive = 5,
  SkinStarHandBookPoint = 6,
  /** The player has a new title, or the summoner wears another one. */
  SummonerTitleUpdate = 7,
}

/** Values of each event. */
export interface SummonerEvents {
  [SummonerModuleEventType.SummonerInfoUpdate]: [];
  [SummonerModuleEventType.SummonerBattleSkillUpdate]: [];
  [SummonerModuleEventType.ActivateDestinyRResponse]: [reply: unknown, asked: unknown, level: unknown];
  [SummonerModuleEventType.SummonerSkinPutOn]: [skin: SummonerDerma_GameDef_S2C];
  [SummonerModuleEventType.SummonerSkinActive]: [code: number];
  [SummonerModuleEventType.SkinStarHandBookPoint]: [args: readonly unknown[]];
  [SummonerModuleEventType.SummonerTitleUpdate]: [];
}
