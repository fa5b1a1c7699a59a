import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  GuildSkillCoreInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

const skilled = {
  err: optional(1, 'uint32'),
  skillList: repeated(2, () => GuildSkillCoreInfo_GameDef_S2C),
  /** Number of resets, which raise the price of the next one. */
  resetNum: optional(3, 'uint32'),
};

export class GetGuildSkillInfo_GuildSkill_C2S extends message({}) {}

export class GetGuildSkillInfoR_GuildSkill_S2C extends message(skilled) {}

export class LearnGuildSkill_GuildSkill_C2S extends message({
  /** `HeroProfessionType_Hero_Enum` */
  professionType: optional(1, 'uint32'),
  /** The skill. */
  type: optional(2, 'uint32'),
  /** Levels to gain. */
  num: optional(3, 'uint32'),
}) {}

export class LearnGuildSkillR_GuildSkill_S2C extends message({
  ...skilled,
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

/** Resets all skills of a profession and returns their costs. */
export class ResetGuildSkill_GuildSkill_C2S extends message({ professionType: optional(1, 'uint32') }) {}

export class ResetGuildSkillR_GuildSkill_S2C extends message({
  ...skilled,
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
  clientReward: optional(5, () => SClientReward_GameDef_S2C),
}) {}
