import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  PetMailPlayerInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

// The kinds of records, mails and roles are those of `FriendProto`. All times are server times in seconds.

const player = { playerId: optional(1, 'uint64') };

const pets = { err: optional(1, 'uint32'), petInfos: repeated(2, () => PetInfo_FriendPet_S2C) };

/** Without a master the player is free. */
const mastered = {
  err: optional(1, 'uint32'),
  master: optional(2, () => PetInfo_FriendPet_S2C),
  timesInfo: optional(3, () => TimesInfo_FriendPet_S2C),
};

/** An empty uuid stands for all mails. */
const mail = { uuid: optional(1, 'string') };

export class TimesInfo_FriendPet_S2C extends message({
  /** Interactions left. */
  interactTimes: optional(1, 'uint32'),
  askHelpTimes: optional(2, 'uint32'),
  catchTimes: optional(3, 'uint32'),
  rebelTimes: optional(4, 'uint32'),
  /** The friends whom the player has asked for help today. */
  askHelpIds: repeated(5, 'uint64'),
  /** Catches bought today: they set the price of the next one. */
  buyCatchTimes: optional(6, 'uint32'),
}) {}

/** Something that happened between a pet, its master and others. */
export class PetReocrd_FriendPet_S2C extends message({
  /** `FriendPetRecordType_Friend_Enum` */
  type: optional(1, 'uint32'),
  /** Which interaction it was. */
  id: optional(2, 'uint32'),
  /** `EBattleResult_Battle_Enum` */
  result: optional(3, 'uint32'),
  pet: optional(4, () => EntityInfo_FriendPet_S2C),
  master: optional(5, () => EntityInfo_FriendPet_S2C),
  other: optional(6, () => EntityInfo_FriendPet_S2C),
  dt: optional(7, 'uint64'),
}) {}

/** One of the player's pets, or the player's master. */
export class PetInfo_FriendPet_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  catchDt: optional(2, 'uint64'),
  /** When its earnings were last claimed. */
  lGotRewardDt: optional(3, 'uint64'),
  petRecords: repeated(4, () => PetReocrd_FriendPet_S2C),
}) {}

/** Work that has ended and isn't paid yet. */
export class WorkInfo_FriendPet_S2C extends message({
  uuid: optional(1, 'string'),
  /** `FriendPetIdentity_Friend_Enum`: the player's role. */
  identity: optional(2, 'uint32'),
  /** The other side. */
  baseInfo: optional(3, () => BaseInfo_GameDef_S2C),
  startDt: optional(4, 'uint64'),
  endDt: optional(5, 'uint64'),
  /** `FriendPetWorkEndReason_Friend_Enum` */
  reason: optional(6, 'uint32'),
  rewards: repeated(7, () => SReward_GameDef_S2C),
}) {}

export class GetFriendPetInfo_FriendPet_C2S extends message({}) {}

export class GetFriendPetInfoR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  master: optional(2, () => PetInfo_FriendPet_S2C),
  petInfos: repeated(3, () => PetInfo_FriendPet_S2C),
  timesInfo: optional(4, () => TimesInfo_FriendPet_S2C),
  workInfos: repeated(5, () => WorkInfo_FriendPet_S2C),
}) {}

/** A player who might be caught. */
export class SelectPetInfo_FriendPet_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** Its present master. */
  masterInfo: optional(2, () => BaseInfo_GameDef_S2C),
  /** Number of pets that it has itself. */
  petNum: optional(3, 'uint32'),
}) {}

export class SelectPetList_FriendPet_C2S extends message({}) {}

export class SelectPetListR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  petInfos: repeated(2, () => SelectPetInfo_FriendPet_S2C),
  lRefreshDt: optional(3, 'uint64'),
}) {}

/** Fights a player to make them a pet. If they are a pet already, the master fights for them. */
export class CatchPet_FriendPet_C2S extends message(player) {}

export class CatchPetR_FriendPet_S2C extends message({
  ...pets,
  timesInfo: optional(3, () => TimesInfo_FriendPet_S2C),
}) {}

/** Sends a friend to fight the player's master. */
export class AskForHelp_FriendPet_C2S extends message(player) {}

export class AskForHelpR_FriendPet_S2C extends message(mastered) {}

export class Rebel_FriendPet_C2S extends message({}) {}

export class RebelR_FriendPet_S2C extends message(mastered) {}

export class ReleasePet_FriendPet_C2S extends message(player) {}

export class ReleasePetR_FriendPet_S2C extends message(pets) {}

export class Interact_FriendPet_C2S extends message({
  ...player,
  /** The interaction. */
  id: optional(2, 'uint32'),
}) {}

export class InteractR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  master: optional(3, () => PetInfo_FriendPet_S2C),
  petInfos: repeated(4, () => PetInfo_FriendPet_S2C),
  timesInfo: optional(5, () => TimesInfo_FriendPet_S2C),
}) {}

export class GetWorkRewards_FriendPet_C2S extends message({ uuids: repeated(1, 'string') }) {}

export class GetWorkRewardsR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  /** Work that still has to be paid. */
  workInfos: repeated(3, () => WorkInfo_FriendPet_S2C),
}) {}

export class WorkEndP_FriendPet_S2C extends message({
  workInfos: repeated(1, () => WorkInfo_FriendPet_S2C),
}) {}

/** New records of a pet or of the master. */
export class WorkNewRecordP_FriendPet_S2C extends message({
  ...player,
  petRecords: repeated(2, () => PetReocrd_FriendPet_S2C),
}) {}

export class EntityInfo_FriendPet_S2C extends message({ ...player, name: optional(2, 'string') }) {}

/** Without a master the player is free. */
export class MasterChangeP_FriendPet_S2C extends message({
  master: optional(1, () => PetInfo_FriendPet_S2C),
}) {}

export class GetRecords_FriendPet_C2S extends message({}) {}

export class GetRecordsR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  petRecords: repeated(2, () => PetReocrd_FriendPet_S2C),
}) {}

/** A record that all players may read and like. */
export class BroadcastRecord_FriendPet_S2C extends message({
  dt: optional(1, 'uint64'),
  id: optional(2, 'uint64'),
  /** The player whom the record is about, and that player's role: `FriendPetIdentity_Friend_Enum`. */
  baseInfo: optional(3, () => BaseInfo_GameDef_S2C),
  identity: optional(4, 'uint32'),
  record: optional(5, () => PetReocrd_FriendPet_S2C),
  likedCount: optional(6, 'uint32'),
}) {}

export class LikeCountInfo_FriendPet_S2C extends message({
  /** Likes received. */
  likedCount: optional(1, 'uint32'),
  /** Likes that will still be rewarded. */
  likeRewardCount: optional(2, 'uint32'),
  /** The broadcasts that the player has liked. */
  likeRecords: repeated(3, 'uint64'),
}) {}

export class GetBroadcastRecords_FriendPet_C2S extends message({}) {}

export class GetBroadcastRecordsR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  countInfo: optional(2, () => LikeCountInfo_FriendPet_S2C),
  records: repeated(3, () => BroadcastRecord_FriendPet_S2C),
}) {}

export class Like_FriendPet_C2S extends message({
  /** The broadcast. */
  id: optional(1, 'uint64'),
}) {}

export class LikeR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  countInfo: optional(3, () => LikeCountInfo_FriendPet_S2C),
  records: repeated(4, () => BroadcastRecord_FriendPet_S2C),
}) {}

export class BuyCatchTimes_FriendPet_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyCatchTimesR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  timesInfo: optional(3, () => TimesInfo_FriendPet_S2C),
}) {}

/** Claims what a pet has earned until now. The pet goes on working. */
export class GetCurWorkRewards_FriendPet_C2S extends message(player) {}

export class GetCurWorkRewardsR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  petInfos: repeated(3, () => PetInfo_FriendPet_S2C),
}) {}

/** A pet that was taken from the player, and who took it. */
export class RevengeInfo_FriendPet_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  dt: optional(2, 'uint64'),
  pet: optional(3, () => EntityInfo_FriendPet_S2C),
}) {}

export class GetRevengeList_FriendPet_C2S extends message({}) {}

export class GetRevengeListR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  revengeInfos: repeated(2, () => RevengeInfo_FriendPet_S2C),
}) {}

export class MailEntityInfo_FriendPet_S2C extends message({
  ...player,
  name: optional(2, 'string'),
  /** Its line-up, if the mail shows it. May come only once the mail is read. */
  info: optional(3, () => PetMailPlayerInfo_GameDef_S2C),
}) {}

export class PetMailInfo_FriendPet_S2C extends message({
  uuid: optional(1, 'string'),
  /** `FriendPetMailStatus_Friend_Enum` */
  status: optional(2, 'uint32'),
  /** `FriendPetMailType_Friend_Enum` */
  type: optional(3, 'uint32'),
  /** `EBattleResult_Battle_Enum` */
  result: optional(4, 'uint32'),
  pet: optional(5, () => MailEntityInfo_FriendPet_S2C),
  master: optional(6, () => MailEntityInfo_FriendPet_S2C),
  otherMaster: optional(7, () => MailEntityInfo_FriendPet_S2C),
  sendTime: optional(8, 'uint64'),
  expireTime: optional(9, 'uint64'),
  /** The battle to watch; empty: none. */
  battleUuid: optional(10, 'string'),
}) {}

export class GetPetMailList_FriendPet_C2S extends message({}) {}

export class GetPetMailListR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  mailList: repeated(2, () => PetMailInfo_FriendPet_S2C),
}) {}

export class ReadPetMail_FriendPet_C2S extends message(mail) {}

export class ReadPetMailR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  petMail: optional(2, () => PetMailInfo_FriendPet_S2C),
}) {}

export class DelPetMail_FriendPet_C2S extends message(mail) {}

export class DelPetMailR_FriendPet_S2C extends message({
  err: optional(1, 'uint32'),
  delList: repeated(2, 'string'),
}) {}

export class NewMailP_FriendPet_S2C extends message({
  newMail: optional(1, () => PetMailInfo_FriendPet_S2C),
}) {}
