import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  GetPublicRobotR_Qualifying_S2C,
  GetRankByAreaIdR_Qualifying_S2C,
} from '#proxy/proto/QualifyingProto';
import type { Dictionary } from '#runtime/Dictionary';

export enum QualifyingModuleEventType {
  InfoUpdate = 0,
  BattleRecordUpdate = 1,
  /** Starts the battle of the match that was found. */
  StartBattle = 2,
  /** No match was found: the server refused, or didn't reply. */
  MatchFail = 3,
  PublicRobotR = 4,
  QualifyingAreaRankDataReturn = 5,
  /** The player has praised another one. */
  AddInfoProxy = 6,
}

export interface QualifyingEvents {
  [QualifyingModuleEventType.InfoUpdate]: [];
  [QualifyingModuleEventType.BattleRecordUpdate]: [record: BattleRecord_GameDef_S2C];
  [QualifyingModuleEventType.StartBattle]: [battleUuid: string];
  [QualifyingModuleEventType.MatchFail]: [];
  [QualifyingModuleEventType.PublicRobotR]: [reply: GetPublicRobotR_Qualifying_S2C, ...args: unknown[]];
  [QualifyingModuleEventType.QualifyingAreaRankDataReturn]: [
    area: number,
    reply: GetRankByAreaIdR_Qualifying_S2C,
  ];
  [QualifyingModuleEventType.AddInfoProxy]: [counts: Dictionary<number, number> | undefined];
}
