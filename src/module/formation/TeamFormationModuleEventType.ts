import type { TeamInfo_ModuleTeam_S2C } from '#proxy/proto/ModuleTeamProto';

/** What the store of the features' own teams tells. */
export enum TeamFormationModuleEventType {
  /** The server has told of a team, or stored it: then the tag of whoever wanted that comes along. */
  ModuleTeamInfoUpdate = 1,
}

export interface TeamFormationEvents {
  [TeamFormationModuleEventType.ModuleTeamInfoUpdate]: [
    feature: number,
    team: TeamInfo_ModuleTeam_S2C,
    tag: unknown,
  ];
}
