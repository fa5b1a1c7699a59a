/*
 * Describes the messages that read which crystal tower score targets are claimed and that claim
 * one more. Both replies carry the same info record, so a claim returns the claimed list together
 * with its reward.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientReward_GameDef_S2C } from './GameDefProto';

export class CrystalTowerInfo_CrystalTower_S2C extends message({
  /** The score targets whose reward is claimed. */
  targeted: repeated(1, 'uint32'),
}) {}

export class GetCrystalTowerInfo_CrystalTower_C2S extends message({}) {}

export class GetCrystalTowerInfoR_CrystalTower_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => CrystalTowerInfo_CrystalTower_S2C),
}) {}

export class ReceiveTargetReward_CrystalTower_C2S extends message({
  /** The score target; 0: the next one. */
  code: optional(1, 'uint32'),
}) {}

/**
 * Here info is field 3, behind the reward.
 */
export class ReceiveTargetRewardR_CrystalTower_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  info: optional(3, () => CrystalTowerInfo_CrystalTower_S2C),
}) {}
