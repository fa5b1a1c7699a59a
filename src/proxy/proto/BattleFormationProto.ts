import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { Hero_GameDef_S2C } from './GameDefProto';

/** What a request was for: the `source` among its arguments, which come back with the reply. Never sent. */
export enum BattleFormationProxyCallEnum {
  MapPutDown = 1,
  MapPutOn = 2,
}

/** A hero in a numbered team, where it has gear of its own. */
export class TeamHero_BattleFormation_S2C extends message({
  uuid: optional(1, 'string'),
  pos: optional(2, 'uint32'),
  /** The hero whose level and gear it takes over; empty: its own. */
  mapUuid: optional(3, 'string'),
  heroArtifactUuid: optional(4, 'string'),
  magicalUuid: optional(5, 'string'),
  /** By slot. */
  runeUuids: map(6, 'uint32', 'string'),
  /** The hero with all this applied. Only the server fills it in. */
  hero: optional(7, () => Hero_GameDef_S2C),
}) {}

export class Team_BattleFormation_S2C extends message({
  /** From 1; 0 is the main team. */
  teamId: optional(1, 'uint32'),
  heroList: repeated(2, () => TeamHero_BattleFormation_S2C),
  fightCap: optional(3, 'uint64'),
}) {}

export class GetBattleFormationInfo_BattleFormation_C2S extends message({}) {}

const teamChoices = {
  /** `MODULE_Common_Enum` to the team that fights there. */
  moduleTeams: map(2, 'uint32', 'uint32'),
};

export class GetBattleFormationInfoR_BattleFormation_S2C extends message({
  err: optional(1, 'uint32'),
  ...teamChoices,
  teams: repeated(3, () => Team_BattleFormation_S2C),
}) {}

export class ChooseBattleFormationTeam_BattleFormation_C2S extends message({
  /** `MODULE_Common_Enum` */
  moduleId: optional(1, 'uint32'),
  teamId: optional(2, 'uint32'),
}) {}

export class ChooseBattleFormationTeamR_BattleFormation_S2C extends message({
  err: optional(1, 'uint32'),
  ...teamChoices,
}) {}

/** Sets up a whole team anew. */
export class ModifyBattleFormationTeam_BattleFormation_C2S extends message({
  teamId: optional(1, 'uint32'),
  heroList: repeated(2, () => TeamHero_BattleFormation_S2C),
}) {}

export class ModifyBattleFormationTeamR_BattleFormation_S2C extends message({
  err: optional(1, 'uint32'),
  team: optional(2, () => Team_BattleFormation_S2C),
}) {}
