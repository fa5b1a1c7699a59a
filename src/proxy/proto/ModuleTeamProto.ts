/*
 * Fetches and changes the hero team that a feature keeps under its moduleId. Both replies share
 * one shape, an err and the stored TeamInfo_ModuleTeam_S2C, so the same handling fits either.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';

const placed = {
  /** `MODULE_Common_Enum` */
  moduleId: optional(1, 'uint32'),
  heroList: repeated(2, () => TeamHero_ModuleTeam_S2C),
};

/**
 * TeamInfo_ModuleTeam_S2C is declared further down, so the arrow has to delay its lookup.
 */
const stored = { err: optional(1, 'uint32'), teamInfo: optional(2, () => TeamInfo_ModuleTeam_S2C) };

export class TeamHero_ModuleTeam_S2C extends message({
  uuid: optional(1, 'string'),
  pos: optional(2, 'uint32'),
}) {}

/** The team that a feature keeps apart from the main team. */
export class TeamInfo_ModuleTeam_S2C extends message({ ...placed, fightCap: optional(3, 'uint64') }) {}

export class GetModuleTeamInfo_ModuleTeam_C2S extends message({ moduleId: optional(1, 'uint32') }) {}

export class GetModuleTeamInfoR_ModuleTeam_S2C extends message(stored) {}

/**
 * fightCap isn't sent; it comes back in the reply's teamInfo.
 */
export class ChangeModuleHeroList_ModuleTeam_C2S extends message(placed) {}

export class ChangeModuleHeroListR_ModuleTeam_S2C extends message(stored) {}
