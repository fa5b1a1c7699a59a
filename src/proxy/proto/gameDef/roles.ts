import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { HeroSkill_GameDef_S2C, SkillInfo_GameDef_S2C } from './heroes';

export class VestageHero_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  attr: map(4, 'uint32', 'uint64'),
  pos: optional(5, 'uint32'),
  starLevel: optional(6, 'uint32'),
  skillList: repeated(7, () => HeroSkill_GameDef_S2C),
  fightCap: optional(8, 'uint64'),
  haloAttr: optional(9, 'string'),
  dermaCode: optional(10, 'int32'),
  anger: optional(11, 'uint32'),
  maxAnger: optional(12, 'uint32'),
  life: optional(13, 'uint64'),
  maxLife: optional(14, 'uint64'),
}) {}

export class Fashion_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  attr: map(4, 'uint32', 'uint64'),
  skillList: repeated(5, () => SkillInfo_GameDef_S2C),
  fightCap: optional(6, 'uint64'),
  pos: optional(7, 'uint32'),
  starLevel: optional(8, 'uint32'),
  typeList: repeated(9, () => TypeInfo_GameDef_S2C),
}) {}

export class Horse_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  starLevel: optional(4, 'uint32'),
  attr: map(5, 'uint32', 'uint64'),
  skillList: repeated(6, () => HeroSkill_GameDef_S2C),
  fightCap: optional(7, 'uint64'),
  pos: optional(8, 'uint32'),
  exp: optional(9, 'uint64'),
  transformList: optional(10, 'string'),
}) {}

export class RoleTaskInfo_GameDef_S2C extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
  typ: optional(3, 'uint64'),
}) {}

export class Role_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  attr: optional(4, 'string'),
  totalSkillList: repeated(5, () => SkillInfo_GameDef_S2C),
  riskSkillList: repeated(6, () => SkillInfo_GameDef_S2C),
  challengeSkillList: repeated(7, () => SkillInfo_GameDef_S2C),
  fightCap: optional(8, 'uint64'),
  pos: optional(9, 'uint32'),
  exp: optional(10, 'uint64'),
  sectionLevel: optional(11, 'uint32'),
  roleTaskList: repeated(12, () => RoleTaskInfo_GameDef_S2C),
}) {}

export class HorseEquip_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  num: optional(3, 'uint32'),
  horseUuid: optional(4, 'string'),
  fightCap: optional(5, 'uint64'),
  attr: optional(6, 'string'),
  isInit: optional(7, 'bool'),
}) {}

export class TypeInfo_GameDef_S2C extends message({
  type: optional(1, 'uint32'),
  code: optional(2, 'uint32'),
  site: optional(3, 'uint32'),
}) {}

export class VestageRole_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  attr: optional(4, 'string'),
  totalSkillList: repeated(5, () => SkillInfo_GameDef_S2C),
  riskSkillList: repeated(6, () => SkillInfo_GameDef_S2C),
  challengeSkillList: repeated(7, () => SkillInfo_GameDef_S2C),
  fightCap: optional(8, 'uint64'),
  pos: optional(9, 'uint32'),
  anger: optional(10, 'uint32'),
  maxAnger: optional(11, 'uint32'),
  life: optional(12, 'uint64'),
  maxLife: optional(13, 'uint64'),
  sectionLevel: optional(14, 'uint32'),
}) {}

export class VestageEquip_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  attr: map(4, 'uint32', 'uint64'),
  heroUuid: optional(5, 'string'),
  num: optional(6, 'uint32'),
  fightCap: optional(7, 'uint64'),
}) {}

export class RoleSkillTreeInfo_GameDef_S2C extends message({
  treeId: optional(1, 'uint32'),
  num: optional(2, 'uint64'),
}) {}

export class RoleSkill_GameDef_S2C extends message({
  skillInfo: map(1, 'uint64', 'uint64'),
  skillTreeList: repeated(2, () => RoleSkillTreeInfo_GameDef_S2C),
}) {}
