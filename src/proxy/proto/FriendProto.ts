import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SimpleTeamInfo_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

export * from './friend/kinds';

const friend = { friendId: optional(1, 'int64') };

/** 0 stands for every applicant. */
const applicant = friend;

const parted = { err: optional(1, 'int64'), friendId: optional(2, 'int64') };

const player = { playerId: optional(1, 'int64') };

/** A player by the shorter id that cans and pets use. */
const holder = { playerId: optional(1, 'uint32') };

/** A can that the player holds. */
const held = { level: optional(1, 'uint32') };

const recommended = {
  err: optional(1, 'uint32'),
  recommendList: repeated(2, () => FriendInfo_Friend_S2C),
  /** The last free refresh, in server seconds. */
  lFreeDt: optional(3, 'uint64'),
  refreshTimes: optional(4, 'uint32'),
};

export class FriendInfo_Friend_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** `EFriendType_Friend_Enum` */
  relation: optional(2, 'uint32'),
}) {}

export class GetFriendList_Friend_C2S extends message({}) {}

export class GetFriendListR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  friendList: repeated(2, () => FriendInfo_Friend_S2C),
}) {}

/** Searches for players. */
export class SelectFriend_Friend_C2S extends message({ condition: optional(1, 'string') }) {}

export class SelectFriendR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  condition: optional(2, 'string'),
  friendList: repeated(3, () => FriendInfo_Friend_S2C),
}) {}

export class AddFriend_Friend_C2S extends message(friend) {}

export class AddFriendR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  friend: optional(2, () => FriendInfo_Friend_S2C),
}) {}

export class GetRequestList_Friend_C2S extends message({}) {}

export class GetRequestListR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  requestList: repeated(2, () => FriendInfo_Friend_S2C),
}) {}

export class AgreeRequest_Friend_C2S extends message(applicant) {}

export class AgreeRequestR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  /** Absent: every applicant was accepted. */
  friend: optional(2, () => FriendInfo_Friend_S2C),
  petCanInfo: optional(3, () => PetCanInfo_Friend_S2C),
}) {}

export class RejectRequest_Friend_C2S extends message(applicant) {}

export class RejectRequestR_Friend_S2C extends message(parted) {}

export class DelFriend_Friend_C2S extends message(friend) {}

export class DelFriendR_Friend_S2C extends message(parted) {}

export class NewRequestP_Friend_S2C extends message({
  requestInfo: optional(1, () => FriendInfo_Friend_S2C),
}) {}

export class AgreeRequestP_Friend_S2C extends message({
  friendInfo: optional(1, () => FriendInfo_Friend_S2C),
  petCanInfo: optional(2, () => PetCanInfo_Friend_S2C),
}) {}

export class DelFriendP_Friend_S2C extends message(friend) {}

export class FriendRequestC_Friend_S2C extends message({}) {}

export class AgreeRequestC_Friend_S2C extends message({}) {}

export class DelFriendC_Friend_S2C extends message({}) {}

export class GetFriendGoodsInfo_Friend_C2S extends message({}) {}

export class GetFriendGoodsInfoR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  goodsList: repeated(2, () => FriendGoodsInfo_Friend_S2C),
}) {}

/** Today's state of the gifts of one kind between the player and a friend. */
export class FriendGoodsDetailInfo_Friend_S2C extends message({
  /** `FriendRewardGiveType_Friend_Enum` */
  rewardType: optional(1, 'int32'),
  /** The player gave the friend one. */
  hasToken: optional(2, 'bool'),
  /** The player collected the friend's. */
  hasReceived: optional(3, 'bool'),
  /** The friend gave the player one. */
  hasBeenToken: optional(4, 'bool'),
}) {}

export class FriendGoodsInfo_Friend_S2C extends message({
  playerId: optional(1, 'uint64'),
  detailList: repeated(2, () => FriendGoodsDetailInfo_Friend_S2C),
}) {}

export class OperateFriendGoods_Friend_C2S extends message({
  /** 0 with the quick operation, which serves all friends. */
  friendId: optional(1, 'int64'),
  /** `FriendGoodsOperationType_Friend_Enum` */
  operationType: optional(2, 'uint32'),
  /** `FriendRewardGiveType_Friend_Enum` */
  rewardType: optional(3, 'uint32'),
}) {}

export class OperateFriendGoodsR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  goodsList: repeated(4, () => FriendGoodsInfo_Friend_S2C),
}) {}

export class OperateFriendGoodP_Friend_S2C extends message({
  goodsInfo: optional(1, () => FriendGoodsInfo_Friend_S2C),
}) {}

/** Friends, applicants and cans that are new or have changed. */
export class FriendInfoP_Friend_S2C extends message({
  friendList: repeated(1, () => FriendInfo_Friend_S2C),
  requestList: repeated(2, () => FriendInfo_Friend_S2C),
  petCanInfos: repeated(3, () => PetCanInfo_Friend_S2C),
}) {}

export class GetBlackList_Friend_C2S extends message({}) {}

export class GetBlackListR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  blackList: repeated(2, () => FriendInfo_Friend_S2C),
}) {}

export class JoinBlackList_Friend_C2S extends message(player) {}

export class JoinBlackListR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  friend: optional(2, () => FriendInfo_Friend_S2C),
}) {}

export class TickOutBlackList_Friend_C2S extends message(player) {}

export class TickOutBlackListR_Friend_S2C extends message({
  err: optional(1, 'int64'),
  playerId: optional(2, 'int64'),
}) {}

export class RejectFriendP_Friend_S2C extends message(player) {}

/** A can; all times in server seconds. */
export class CanInfo_Friend_S2C extends message({
  /** 0: no can. */
  level: optional(1, 'uint32'),
  /** The player who holds it; 0: none. Among the cans that the player holds: the owner. */
  playerId: optional(2, 'uint32'),
  /** Time from which the holder may open it, and others can no longer take it. */
  openDt: optional(3, 'uint32'),
  /** Time at which the next can appears. */
  refreshDt: optional(4, 'uint32'),
  /** Seconds for which it has to be held. */
  totalDt: optional(5, 'uint32'),
}) {}

/** The stamina that cans and pets cost. */
export class PowerInfo_Friend_S2C extends message({
  power: optional(1, 'int32'),
  /** Time at which the wait for the next point began, in server seconds; 0: none is missing. */
  recoverDt: optional(2, 'uint32'),
  openTimes: optional(3, 'uint32'),
  buyPowerTimes: optional(4, 'uint32'),
  capCount: optional(5, 'uint32'),
}) {}

/** A player's own can. */
export class PetCanInfo_Friend_S2C extends message({
  ...holder,
  canInfo: optional(2, () => CanInfo_Friend_S2C),
  masterId: optional(3, 'uint32'),
}) {}

/** A master or a pet. */
export class PetPlayerInfo_Friend_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  gives: repeated(2, () => SReward_GameDef_S2C),
}) {}

export class GetFriendPetCanInfo_Friend_C2S extends message({}) {}

export class GetFriendPetCanInfoR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  friendInfos: repeated(2, () => PetCanInfo_Friend_S2C),
  /** The cans that the player holds. */
  capCans: repeated(3, () => CanInfo_Friend_S2C),
  powerInfo: optional(4, () => PowerInfo_Friend_S2C),
  master: optional(5, () => PetPlayerInfo_Friend_S2C),
  petPlayers: repeated(6, () => PetPlayerInfo_Friend_S2C),
}) {}

export class ChalPetPlayer_Friend_C2S extends message(holder) {}

export class ChalPetPlayerR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  petPlayers: repeated(2, () => PetPlayerInfo_Friend_S2C),
  powerInfo: optional(3, () => PowerInfo_Friend_S2C),
}) {}

export class ChalMaster_Friend_C2S extends message({}) {}

export class ChalMasterR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  master: optional(2, () => PetPlayerInfo_Friend_S2C),
}) {}

export class FreePetPlayer_Friend_C2S extends message(holder) {}

export class FreePetPlayerR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  petPlayers: repeated(2, () => PetPlayerInfo_Friend_S2C),
}) {}

/** Takes a can, even from another player who holds it. */
export class CaptureCan_Friend_C2S extends message(holder) {}

export class CaptureCanR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  powerInfo: optional(2, () => PowerInfo_Friend_S2C),
  capCans: repeated(3, () => CanInfo_Friend_S2C),
}) {}

/** Opening a can early has a price. */
export class OpenCan_Friend_C2S extends message(held) {}

export class OpenCanR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  capCans: repeated(2, () => CanInfo_Friend_S2C),
  powerInfo: optional(3, () => PowerInfo_Friend_S2C),
  clientReward: optional(4, () => SClientReward_GameDef_S2C),
  clientCost: optional(5, () => SClientCost_GameDef_S2C),
}) {}

export class PetCanInfoP_Friend_S2C extends message({
  friendInfos: repeated(1, () => PetCanInfo_Friend_S2C),
}) {}

/** Asks for players who might become friends. */
export class GetRecommendList_Friend_C2S extends message({}) {}

export class GetRecommendListR_Friend_S2C extends message(recommended) {}

export class RefreshRecommendList_Friend_C2S extends message({}) {}

export class RefreshRecommendListR_Friend_S2C extends message({
  ...recommended,
  clientCost: optional(5, () => SClientCost_GameDef_S2C),
}) {}

export class GiveUpCan_Friend_C2S extends message(held) {}

export class GiveUpCanR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  capCans: repeated(2, () => CanInfo_Friend_S2C),
}) {}

export class BuyPower_Friend_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyPowerR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  powerInfo: optional(2, () => PowerInfo_Friend_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** The player has shared the game, which is a task. */
export class FakeFriendShare_Friend_C2S extends message({}) {}

export class FakeFriendShareR_Friend_S2C extends message({ err: optional(1, 'uint32') }) {}

export class PetMasterP_Friend_S2C extends message({
  master: optional(1, () => PetPlayerInfo_Friend_S2C),
  petPlayers: repeated(2, () => PetPlayerInfo_Friend_S2C),
}) {}

/** A player who might be caught. */
export class SelectPetInfo_Friend_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  masterId: optional(2, 'uint64'),
}) {}

export class RefreshPetList_Friend_C2S extends message({}) {}

export class RefreshPetListR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  petInfos: repeated(2, () => SelectPetInfo_Friend_S2C),
  lRefreshDt: optional(3, 'uint64'),
}) {}

/** A fight over a can. */
export class CanRecord_Friend_S2C extends message({
  /** The attacker. */
  cBaseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** The can's owner. */
  tPlayerId: optional(2, 'uint64'),
  level: optional(3, 'uint32'),
  /** `EBattleResult_Battle_Enum`, for the attacker. */
  result: optional(4, 'uint32'),
  battleUuid: optional(5, 'string'),
  dt: optional(6, 'uint64'),
  /** The attacker's team and the defender's. */
  lTeam: optional(7, () => SimpleTeamInfo_GameDef_S2C),
  rTeam: optional(8, () => SimpleTeamInfo_GameDef_S2C),
  /** The player who held the can. */
  bBaseInfo: optional(9, () => BaseInfo_GameDef_S2C),
}) {}

export class GetCanRecords_Friend_C2S extends message({}) {}

export class GetCanRecordsR_Friend_S2C extends message({
  err: optional(1, 'uint32'),
  records: repeated(2, () => CanRecord_Friend_S2C),
}) {}

export class NewCanRecordP_Friend_S2C extends message({ records: repeated(1, () => CanRecord_Friend_S2C) }) {}

export class PowerInfoP_Friend_S2C extends message({ powerInfo: optional(1, () => PowerInfo_Friend_S2C) }) {}
