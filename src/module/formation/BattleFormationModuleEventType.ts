import type {
  BattleFormationProxyCallEnum,
  ModifyBattleFormationTeamR_BattleFormation_S2C,
} from '#proxy/proto/BattleFormationProto';

/** What the store of the numbered teams tells. */
export enum BattleFormationModuleEventType {
  /** A team has changed: its heroes, or what they have there. */
  BattleFormationInfoUpdate = 1,
  /** Another team fights for a feature. */
  ModuleTeamInfoUpdate = 2,
  ModifyBattleFormationTeamRResponse = 3,
}

/** What a request was for. */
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
