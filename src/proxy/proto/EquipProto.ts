import { message, optional, repeated } from '#runtime/codec/wire/message';
import { Equip_GameDef_S2C, SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

const changed = {
  err: optional(1, 'uint32'),
  equipList: repeated(2, () => Equip_GameDef_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
};

export class EquipUpGrade_Equip_C2S extends message({
  uuid: optional(1, 'string'),
  /** Levels to gain. */
  num: optional(2, 'uint32'),
}) {}

export class EquipUpGradeR_Equip_S2C extends message(changed) {}

/** Upgrades all that a hero wears, as far as the materials last. */
export class EquipOneKeyUpGrade_Equip_C2S extends message({ heroUuid: optional(1, 'string') }) {}

export class EquipOneKeyUpGradeR_Equip_S2C extends message(changed) {}

/** Resets all that a hero wears, and returns the materials. */
export class OneKeyRollBackEquip_Equip_C2S extends message({ heroUuid: optional(1, 'string') }) {}

export class OneKeyRollBackEquipR_Equip_S2C extends message(changed) {}

export class EquipUpSection_Equip_C2S extends message({ uuid: optional(1, 'string') }) {}

export class EquipUpSectionR_Equip_S2C extends message(changed) {}

/** All that the player's heroes wear. */
export class EquipInfo_Equip_S2C extends message({ equipList: repeated(1, () => Equip_GameDef_S2C) }) {}

/** The equipment of a new hero. */
export class EquipListP_Equip_S2C extends message({ equipList: repeated(1, () => Equip_GameDef_S2C) }) {}
