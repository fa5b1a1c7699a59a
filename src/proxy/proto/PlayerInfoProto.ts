/*
 * Carries the logged-in player's own data, changes to it, and the cards of other players. A C2S
 * class is a request, the same name with an R is its reply, and a name with a P there is a push
 * that has no request. GetPlayerInfoR_PlayerInfo_S2C gives info, money and VIP together; later
 * pushes and replies bring newer copies of single parts. Requests about others return base info, a
 * card with a team, or a team with its gear. The integer type of err differs between replies, so
 * shared handling can't assume one.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  ModuleBaseInfo_GameDef_S2C,
  PlayerMoney_GameDef_S2C,
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

/** Values that decide whether a player may bind a phone. */
const conditions = {
  createRoleDay: optional(1, 'uint32'),
  continueRechargeDay: optional(2, 'uint32'),
  tRechargeMoney: optional(3, 'uint32'),
  tRechargeN: optional(4, 'uint32'),
  tOnlineTime: optional(5, 'uint32'),
  hHeroStar: optional(6, 'uint32'),
  sectionId: optional(7, 'uint32'),
  tArenaChallengeN: optional(8, 'uint32'),
  hCanyonStageId: optional(9, 'uint32'),
  hAbyssMazeLayer: optional(10, 'uint32'),
};

/**
 * Nested in PlayerVip_PlayerInfo_S2C, so it arrives with each VIP record: in the player info
 * reply, in the purchase and VIP pushes, and after a level gift is claimed.
 */
export class RechargeInfo_PlayerInfo_S2C extends message({
  count: optional(1, 'uint32'),
  record: optional(2, 'string'),
  /** Total amount that the player has paid. */
  totalMoney: optional(3, 'uint32'),
  monthTotal: optional(4, 'uint32'),
}) {}

/**
 * vipGiftGot is a single string, not a repeated field, so it has to be parsed before a level can
 * be looked up in it.
 */
export class PlayerVip_PlayerInfo_S2C extends message({
  vipLevel: optional(1, 'int64'),
  exp: optional(2, 'int64'),
  /** The levels whose gift was claimed. */
  vipGiftGot: optional(3, 'string'),
  rechargeInfo: optional(4, () => RechargeInfo_PlayerInfo_S2C),
}) {}

export class GetPlayerMoney_PlayerInfo_C2S extends message({}) {}

/**
 * The same money record also comes in GetPlayerInfoR_PlayerInfo_S2C as playerMoney and in
 * PlayerMoneyInfoP_PlayerInfo_S2C as moneyInfo.
 */
export class GetPlayerMoneyR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  playerMoney: optional(2, () => PlayerMoney_GameDef_S2C),
}) {}

export class GetPlayerInfo_PlayerInfo_C2S extends message({}) {}

/**
 * Also embedded as playerInfo in the common reply at login, so a change to these fields changes
 * that message too, and the err in here is separate from the outer one. The arrow around
 * PlayerInfo_PlayerInfo_S2C is needed because that class is declared much further down; a direct
 * reference would throw while the module loads.
 */
export class GetPlayerInfoR_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => PlayerInfo_PlayerInfo_S2C),
  playerMoney: optional(3, () => PlayerMoney_GameDef_S2C),
  playerVip: optional(4, () => PlayerVip_PlayerInfo_S2C),
}) {}

/**
 * Renews the info part only. Money and VIP aren't included and have pushes of their own.
 */
export class PlayerInfoP_PlayerInfo_S2C extends message({
  info: optional(1, () => PlayerInfo_PlayerInfo_S2C),
  source: optional(2, 'string'),
}) {}

export class ChangeAvatar_PlayerInfo_C2S extends message({
  /** `EEntityType_Common_Enum`: the source of the picture. Left out for a web address. */
  type: optional(1, 'uint32'),
  /** The kind of a hero, the code of an item, or 0 for a skin. */
  code: optional(2, 'int64'),
  avatar: optional(3, 'string'),
}) {}

/**
 * Returns no avatar, unlike the reply to a name change, so the new value has to come from the
 * request or from a later PlayerInfo_PlayerInfo_S2C.
 */
export class ChangeAvatarR_PlayerInfo_S2C extends message({ err: optional(1, 'int64') }) {}

export class ChangeName_PlayerInfo_C2S extends message({ name: optional(1, 'string') }) {}

/**
 * Brings the name back together with what the change cost, so both can be applied from this one
 * reply.
 */
export class ChangeNameR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  name: optional(2, 'string'),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetMonthCardReward_PlayerInfo_C2S extends message({}) {}

export class GetMonthCardRewardR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
}) {}

/** Another player's card. */
export class PublicPlayerInfo_PlayerInfo_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** The team on the card. */
  heroList: repeated(2, () => Hero_GameDef_S2C),
}) {}

export class GetPublicPlayer_PlayerInfo_C2S extends message({
  playerId: optional(1, 'int64'),
  /** `MODULE_Common_Enum`: the feature whose team is asked for; 0: the main team. */
  moduleId: optional(2, 'uint32'),
}) {}

/**
 * The arena-style requests for several teams, for another platform and for a master return this
 * same card type, so one view can show them all.
 */
export class GetPublicPlayerR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  publicPlayer: optional(2, () => PublicPlayerInfo_PlayerInfo_S2C),
}) {}

/** Delivers a purchase. */
export class PushRechargeP_PlayerInfo_S2C extends message({
  playerVipInfo: optional(1, () => PlayerVip_PlayerInfo_S2C),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
}) {}

/**
 * Has the VIP record without a reward; PushRechargeP_PlayerInfo_S2C is the push that has both.
 */
export class PushPlayerVipP_PlayerInfo_S2C extends message({
  playerVipInfo: optional(1, () => PlayerVip_PlayerInfo_S2C),
}) {}

export class PushErrorP_PlayerInfo_S2C extends message({
  /** 10143: the account is logged in elsewhere. 11509: the client is too old. */
  err: optional(1, 'int64'),
}) {}

/**
 * Reports gains and costs that don't belong to a reply. rewardSource tells the cases apart, since
 * the message names no request.
 */
export class PushRewardP_PlayerInfo_S2C extends message({
  /** `PushRewardSource_Common_Enum` */
  rewardSource: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetVipLevelGift_PlayerInfo_C2S extends message({ vipLevel: optional(1, 'int64') }) {}

/**
 * Reward, cost and the renewed VIP record come together. The record must replace the old one, or
 * vipGiftGot would still lack the level just claimed.
 */
export class GetVipLevelGiftR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  playerVip: optional(3, () => PlayerVip_PlayerInfo_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
}) {}

/**
 * Updates the same value as fightCap in PlayerInfo_PlayerInfo_S2C without sending the rest of the
 * info.
 */
export class PushBattleCapP_PlayerInfo_S2C extends message({ fightCap: optional(1, 'int64') }) {}

export class redeemRewardP_PlayerInfo_S2C extends message({
  clientReward: optional(1, () => SClientReward_GameDef_S2C),
}) {}

export class PlayerMoneyInfoP_PlayerInfo_S2C extends message({
  moneyInfo: optional(1, () => PlayerMoney_GameDef_S2C),
}) {}

/**
 * The lighter request: its reply has base info only, while GetPublicPlayer_PlayerInfo_C2S also
 * brings a team.
 */
export class GetBasePlayerInfo_PlayerInfo_C2S extends message({ playerId: optional(1, 'int64') }) {}

export class GetBasePlayerInfoR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  baseInfo: optional(2, () => BaseInfo_GameDef_S2C),
}) {}

/** The player has reached a new level. */
export class LevelUpRewardP_PlayerInfo_S2C extends message({
  level: optional(1, 'int64'),
  oldLevel: optional(2, 'int64'),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class ChangeFrame_PlayerInfo_C2S extends message({ code: optional(1, 'int64') }) {}

/**
 * Holds only err. The frame in use and the list of frames travel in FrameInfoP_PlayerInfo_S2C and
 * GetFrameListR_PlayerInfo_S2C.
 */
export class ChangeFrameR_PlayerInfo_S2C extends message({ err: optional(1, 'int32') }) {}

/**
 * frame is a number here but a string in PlayerInfo_PlayerInfo_S2C, so a strict comparison between
 * the two needs a conversion first.
 */
export class FrameInfoP_PlayerInfo_S2C extends message({
  frame: optional(1, 'uint32'),
  frameList: optional(2, 'string'),
}) {}

/** A new game day has begun. */
export class OnNewDayP_PlayerInfo_S2C extends message({}) {}

/**
 * Adds entityIndex to the player and feature that GetPublicPlayer_PlayerInfo_C2S takes. The id is
 * a uint32 here, not an int64.
 */
export class GetMultiTeamPublicPlayer_PlayerInfo_C2S extends message({
  tPlayerId: optional(1, 'uint32'),
  moduleId: optional(2, 'uint32'),
  entityIndex: optional(3, 'uint32'),
}) {}

export class GetMultiTeamPublicPlayerR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  publicPlayer: optional(2, () => PublicPlayerInfo_PlayerInfo_S2C),
}) {}

/** The logged-in player. */
export class PlayerInfo_PlayerInfo_S2C extends message({
  playerId: optional(1, 'int64'),
  name: optional(2, 'string'),
  level: optional(3, 'int64'),
  /** Experience within the current level. */
  exp: optional(4, 'int64'),
  fightCap: optional(5, 'int64'),
  /** Server time in seconds. */
  createDt: optional(6, 'int64'),
  /** An avatar code or a web address. */
  avatar: optional(7, 'string'),
  frame: optional(8, 'string'),
  moduleBaseList: repeated(9, () => ModuleBaseInfo_GameDef_S2C),
  roleSecLevel: optional(10, 'uint32'),
  loginDays: optional(11, 'uint32'),
  /** Empty: no phone is bound. */
  bindPhoneNum: optional(12, 'string'),
}) {}

/**
 * Ids are uint32 here, which ends at 4294967295, whereas the request for a single player takes an
 * int64.
 */
export class GetMultiBasePlayerInfos_PlayerInfo_C2S extends message({
  playerIds: repeated(1, 'uint32'),
  isGuild: optional(2, 'bool'),
}) {}

export class GetMultiBasePlayerInfosR_PlayerInfo_S2C extends message({
  err: optional(1, 'int32'),
  baseInfos: repeated(2, () => BaseInfo_GameDef_S2C),
}) {}

export class GetFrameList_PlayerInfo_C2S extends message({}) {}

export class GetFrameListR_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  frame: optional(2, 'uint32'),
  frameList: optional(3, 'string'),
}) {}

/**
 * The id is paired with a gamePlatform. Field 2 is a string here but the uint32 moduleId in
 * GetPublicPlayer_PlayerInfo_C2S, so the two requests can't stand in for each other.
 */
export class GetGPBasePlayerInfo_PlayerInfo_C2S extends message({
  playerId: optional(1, 'int64'),
  gamePlatform: optional(2, 'string'),
}) {}

export class GetGPBasePlayerInfoR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  baseInfo: optional(2, () => BaseInfo_GameDef_S2C),
}) {}

export class GetGPPublicPlayer_PlayerInfo_C2S extends message({
  playerId: optional(1, 'int64'),
  gamePlatform: optional(2, 'string'),
}) {}

export class GetGPPublicPlayerR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  publicPlayer: optional(2, () => PublicPlayerInfo_PlayerInfo_S2C),
}) {}

/**
 * Field numbers jump from 2 to 4 and from 4 to 8. They identify the fields on the wire, so closing
 * the gaps would break the exchange with a server that keeps the present numbers.
 */
export class PublicPlayerDetailInfo_PlayerInfo_S2C extends message({
  /** The team, with all that its heroes wear. */
  heroList: repeated(1, () => Hero_GameDef_S2C),
  equipList: repeated(2, () => Equip_GameDef_S2C),
  heroArtifactList: repeated(4, () => HeroArtifact_GameDef_S2C),
  runeList: repeated(8, () => Rune_GameDef_S2C),
  magicalList: repeated(9, () => Magical_GameDef_S2C),
}) {}

export class GetPublicPlayerDetailInfo_PlayerInfo_C2S extends message({
  playerId: optional(1, 'int64'),
  moduleId: optional(2, 'uint32'),
}) {}

export class RankInfo_PlayerInfo_S2C extends message({
  arenaRank: optional(1, 'uint32'),
  eliteArenaRank: optional(2, 'uint32'),
}) {}

/**
 * Has the team and its gear but no base info; the player's name and the like have to come from one
 * of the card requests.
 */
export class GetPublicPlayerDetailInfoR_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  detailInfo: optional(2, () => PublicPlayerDetailInfo_PlayerInfo_S2C),
}) {}

/** Asks for a player and, if that player is a pet, for the master. */
export class GetPublicPlayerMaster_PlayerInfo_C2S extends message({
  playerId: optional(1, 'uint32'),
  moduleId: optional(2, 'uint32'),
}) {}

export class GetPublicPlayerMasterR_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  /** The master's card if the player is a pet, otherwise the player's own. */
  publicPlayer: optional(2, () => PublicPlayerInfo_PlayerInfo_S2C),
  gives: repeated(3, () => SReward_GameDef_S2C),
  /** `FriendPetIdentity_Friend_Enum` */
  identity: optional(4, 'uint32'),
}) {}

export class GetPublicPlayers_PlayerInfo_C2S extends message({
  playerIds: repeated(1, 'int64'),
  moduleId: optional(2, 'uint32'),
}) {}

/**
 * Nothing here ties a card's position to the order of playerIds, so match cards through their
 * baseInfo.
 */
export class GetPublicPlayersR_PlayerInfo_S2C extends message({
  err: optional(1, 'int64'),
  publicPlayers: repeated(2, () => PublicPlayerInfo_PlayerInfo_S2C),
}) {}

/**
 * For a pet, the card shows the master, so the card alone can't tell which player the entry is
 * about; playerId is kept beside it for that.
 */
export class MasterInfo_PlayerInfo_S2C extends message({
  /** The master's card if the player is a pet, otherwise the player's own. */
  publicPlayer: optional(1, () => PublicPlayerInfo_PlayerInfo_S2C),
  gives: repeated(2, () => SReward_GameDef_S2C),
  identity: optional(3, 'uint32'),
  playerId: optional(4, 'uint64'),
}) {}

export class GetPublicPlayerMasters_PlayerInfo_C2S extends message({
  playerIds: repeated(1, 'uint32'),
  moduleId: optional(2, 'uint32'),
}) {}

export class GetPublicPlayerMastersR_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  masterInfos: repeated(2, () => MasterInfo_PlayerInfo_S2C),
}) {}

export class GetBindPhoneCheckInfo_PlayerInfo_C2S extends message({
  maxCheckRechargeDay: optional(1, 'uint32'),
}) {}

/**
 * Has no err: field 1 is createRoleDay. The spread conditions take numbers 1 to 10, and
 * continueLoginDay is 11 here but 12 in SureBindPhoneSuccess_PlayerInfo_C2S, where 11 is the phone
 * number. A field added to conditions must therefore avoid 11 and 12.
 */
export class GetBindPhoneCheckInfoR_PlayerInfo_S2C extends message({
  ...conditions,
  continueLoginDay: optional(11, 'uint32'),
}) {}

/** Reports a bound phone and the values that allowed it. */
export class SureBindPhoneSuccess_PlayerInfo_C2S extends message({
  ...conditions,
  /** "00000000000" if the client doesn't know it. */
  bindPhoneNum: optional(11, 'string'),
  continueLoginDay: optional(12, 'uint32'),
}) {}

export class SureBindPhoneSuccessR_PlayerInfo_S2C extends message({ err: optional(1, 'uint32') }) {}

/**
 * Names the order and its result only; the goods and the VIP record come in
 * PushRechargeP_PlayerInfo_S2C.
 */
export class PushRechargeSuccessP_PlayerInfo_S2C extends message({
  err: optional(1, 'uint32'),
  orderId: optional(2, 'string'),
}) {}
