import type { TeamInfo_ModuleTeam_S2C } from '#proxy/proto/ModuleTeamProto';

/** Events of the store of the features' own teams. */
export enum TeamFormationModuleEventType {
  /** A team was loaded or stored. Only a stored one comes with the tag of its request. */
  ModuleTeamInfoUpdate = 1,
}

export interface TeamFormationEvents {
  [TeamFormationModuleEventType.ModuleTeamInfoUpdate]: [
    feature: number,
    team: TeamInfo_ModuleTeam_S2C,
    tag: unknown,
  ];
}
