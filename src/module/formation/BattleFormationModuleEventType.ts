import type {
  BattleFormationProxyCallEnum,
  ModifyBattleFormationTeamR_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';

/** Events of the store of the numbered teams. */
export enum BattleFormationModuleEventType {
  /** The members of a team or their gear have changed. */
  BattleFormationInfoUpdate = 1,
  /** Another team may fight for a feature now. */
  ModuleTeamInfoUpdate = 2,
  ModifyBattleFormationTeamRResponse = 3,
}

/** Passed along with a request, to tell its purpose when the answer comes. */
export interface ChangeMark {
  readonly source?: BattleFormationProxyCallEnum;
}

export interface BattleFormationEvents {
  [BattleFormationModuleEventType.BattleFormationInfoUpdate]: [];
  [BattleFormationModuleEventType.ModuleTeamInfoUpdate]: [];
  [BattleFormationModuleEventType.ModifyBattleFormationTeamRResponse]: [
    reply: ModifyBattleFormationTeamR_BattleFormation_S2C,
    mark: ChangeMark,
  ];
}
