/*
 * Lets testers change a player's state or the state of a game mode by command, and reports the
 * outcome. Each command is a request paired with a reply, and most pairs are put together from the
 * few field sets at the top. Replies come in three kinds: an error code alone, a code with the
 * reward gained, or a code with other data such as money or attributes. The code is signed,
 * unsigned or 64 bits wide depending on the command, so the right set for a new reply depends on
 * the server's type and not just on the field names.
 */
import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  PlayerMoney_GameDef_S2C,
  Role_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

// Commands for testers. The integer types of their fields differ, as they do on the server.

const done = { err: optional(1, 'int32') };

/**
 * Kept apart from `done` because of the sign: the bits of -1 as a 32-bit number read as 4294967295
 * when taken as unsigned.
 */
const doneUnsigned = { err: optional(1, 'uint32') };

/**
 * Has the same field number as `done` and `doneUnsigned`, but a 64-bit type. Code that handles
 * errors of all commands alike has to cope with each of the three types.
 */
const doneLong = { err: optional(1, 'int64') };

/**
 * The reward is field 2 in all three reward sets, which differ in the type of `err` alone.
 */
const rewarded = { err: optional(1, 'int32'), clientReward: optional(2, () => SClientReward_GameDef_S2C) };

/**
 * The unsigned counterpart of `rewarded`. Merging the two would change how the error codes of one
 * group are read.
 */
const rewardedUnsigned = {
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
};

/**
 * For commands whose error code is 64 bits wide, such as `addItem_Test_C2S`.
 */
const rewardedLong = {
  err: optional(1, 'int64'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
};

/**
 * What to add and how many. Both are unsigned 32-bit numbers, so neither can be negative and
 * 4294967295 is the upper limit.
 */
const entity = { code: optional(1, 'uint32'), num: optional(2, 'uint32') };

/**
 * Stands for whatever the command counts: energy, times or money. The meaning comes from the
 * message that uses it.
 */
const amount = { num: optional(1, 'uint32') };

/**
 * Can carry a negative number such as -5, which `amount` can't. The commands using it must stay on
 * this set if such values are to get through.
 */
const signedAmount = { num: optional(1, 'int32') };

/**
 * Shared by the player's level and the VIP level, so a field meant for one of them doesn't belong
 * here.
 */
const level = { level: optional(1, 'uint32') };

/** `MODULE_Common_Enum` */
const feature = { moduleId: optional(1, 'uint32') };

/**
 * Like `entity`, but with a signed 64-bit code. The two aren't interchangeable for codes above
 * 4294967295.
 */
const wideStack = { code: optional(1, 'int64'), num: optional(2, 'uint32') };

export class addItem_Test_C2S extends message(wideStack) {}
export class addItemR_Test_S2C extends message(rewardedLong) {}

/**
 * Takes no count, unlike `addHeroNew_Test_C2S`, which has `num` as well.
 */
export class addHero_Test_C2S extends message({ id: optional(1, 'int64') }) {}
export class addHeroR_Test_S2C extends message(rewardedLong) {}

/**
 * The code picks the kind of money. It is 64 bits wide, the amount just 32.
 */
export class addMoney_Test_C2S extends message(wideStack) {}
/**
 * Returns the player's money instead of a reward. Field 2 thus has another message type than in
 * `rewardedLong`, and that set can't be used.
 */
export class addMoneyR_Test_S2C extends message({
  err: optional(1, 'int64'),
  playerMoney: optional(2, () => PlayerMoney_GameDef_S2C),
}) {}

/**
 * All three fields are text, so a caller with lists or objects has to turn them into strings
 * first.
 */
export class SendSystemMail_Test_C2S extends message({
  key: optional(1, 'string'),
  propertys: optional(2, 'string'),
  attachs: optional(3, 'string'),
}) {}
export class SendSystemMailR_Test_S2C extends message(doneLong) {}

export class ModifyPlayerLevel_Test_C2S extends message(level) {}
export class ModifyPlayerLevelR_Test_S2C extends message(doneLong) {}

/**
 * Sends the same field as the player level command, but the reply can hold a reward, while the
 * other one has just the error code.
 */
export class SetVipLevel_Test_C2S extends message(level) {}
export class SetVipLevelR_Test_S2C extends message(rewardedLong) {}

/** The server has moved its clock. */
export class UpdateTimeByBackStageP_Test_S2C extends message({}) {}

/**
 * The digit belongs to the field's name. Its number on the wire is 1.
 */
export class ServerTextTest_Test_S2C extends message({ test3: optional(1, 'string') }) {}

/**
 * The layer is a signed 64-bit number, unlike the unsigned 32-bit `layer` of
 * `HangUpSkipLayer_Test_C2S`.
 */
export class SetTowerLayer_Test_C2S extends message({ layer: optional(1, 'int64') }) {}
export class SetTowerLayerR_Test_S2C extends message(doneLong) {}

export class addExp_Test_C2S extends message(entity) {}
export class addExpR_Test_S2C extends message(rewardedLong) {}

export class sendSystemMessage_Test_C2S extends message({ content: optional(1, 'string') }) {}
export class sendSystemMessageR_Test_S2C extends message(doneLong) {}

/**
 * The reply has no new total, so the changed value has to reach the client by another message.
 */
export class addVit_Test_C2S extends message(amount) {}
export class addVitR_Test_S2C extends message(doneUnsigned) {}

/**
 * `num` is field 3 here, after the type and the code, so neither `entity` nor `amount` can supply
 * it.
 */
export class setActivityCurrentNum_Test_C2S extends message({
  type: optional(1, 'uint32'),
  code: optional(2, 'uint32'),
  num: optional(3, 'uint32'),
}) {}
export class setActivityCurrentNumR_Test_S2C extends message(doneUnsigned) {}

export class setChampionNum_Test_C2S extends message(amount) {}
export class setChampionNumR_Test_S2C extends message(doneLong) {}

export class openWorldTower_Test_C2S extends message({}) {}
export class openWorldTowerR_Test_S2C extends message(doneUnsigned) {}

/**
 * Looks like the command above, but its reply has a 64-bit error code where the other one has an
 * unsigned 32-bit one.
 */
export class openMultiServerManor_Test_C2S extends message({}) {}
export class openMultiServerManorR_Test_S2C extends message(doneLong) {}

/**
 * Differs from `addHero_Test_C2S` in three ways: the field is called `code`, there is a count, and
 * the reply's error code is unsigned 32-bit instead of 64-bit.
 */
export class addHeroNew_Test_C2S extends message(entity) {}
export class addHeroNewR_Test_S2C extends message(rewardedUnsigned) {}

export class addHeroEquip_Test_C2S extends message(entity) {}
export class addHeroEquipR_Test_S2C extends message(rewarded) {}

export class addHeroArtifact_Test_C2S extends message(entity) {}
export class addHeroArtifactR_Test_S2C extends message(rewarded) {}

export class addPet_Test_C2S extends message(entity) {}
export class addPetR_Test_S2C extends message(rewarded) {}

export class addTreasure_Test_C2S extends message(entity) {}
export class addTreasureR_Test_S2C extends message(rewarded) {}

/** A fighter of a test battle. */
export class SBattleEntity_Test_S2C extends message({
  code: optional(1, 'uint32'),
  aSkill: optional(2, 'uint32'),
  pSkills: repeated(3, 'uint32'),
  nSkill: optional(4, 'uint32'),
  entityType: optional(5, 'uint32'),
  sectionLevel: optional(6, 'uint32'),
}) {}

/**
 * Each side is a list of whole fighters, so skills and section levels can be set freely for the
 * test.
 */
export class BattleTest_Test_C2S extends message({
  attacks: repeated(1, () => SBattleEntity_Test_S2C),
  defence: repeated(2, () => SBattleEntity_Test_S2C),
}) {}
/**
 * Tells whether the command was accepted, not how the battle went: the outcome isn't among its
 * fields.
 */
export class BattleTestR_Test_S2C extends message(doneUnsigned) {}

/**
 * Each side is a list of bare numbers here, not of `SBattleEntity_Test_S2C`, so skills can't be
 * chosen.
 */
export class ChessBattleTest_Test_C2S extends message({
  attackTeam: repeated(1, 'uint32'),
  defenceTeam: repeated(2, 'uint32'),
}) {}
export class ChessBattleTestR_Test_S2C extends message(doneUnsigned) {}

export class riskUnlock_Test_C2S extends message({}) {}
export class riskUnlockR_Test_S2C extends message(done) {}

export class BattleTime_Test_C2S extends message(amount) {}
export class BattleTimeR_Test_S2C extends message(doneUnsigned) {}

/**
 * Has no arguments and no hero to name, and the reply doesn't list what changed.
 */
export class UpHeroMax_Test_C2S extends message({}) {}
export class UpHeroMaxR_Test_S2C extends message(done) {}

export class EnterNextLayer_Test_C2S extends message({}) {}
export class EnterNextLayerR_Test_S2C extends message(doneUnsigned) {}

export class EnterPreLayer_Test_C2S extends message({}) {}
export class EnterPreLayerR_Test_S2C extends message(doneUnsigned) {}

/**
 * Needs no code or count, yet answers with a reward: what was added is known from the reply alone.
 */
export class AddStarHero_Test_C2S extends message({}) {}
export class AddStarHeroR_Test_S2C extends message(rewarded) {}

export class DebugOpenServerBoss_Test_C2S extends message({}) {}
export class DebugOpenServerBossR_Test_S2C extends message(done) {}

export class AddRiskMap_Test_C2S extends message(entity) {}
export class AddRiskMapR_Test_S2C extends message(rewarded) {}

export class RiskTaskUnlock_Test_C2S extends message({}) {}
export class RiskTaskUnlockR_Test_S2C extends message(done) {}

export class TestGashapon_Test_C2S extends message(amount) {}
export class TestGashaponR_Test_S2C extends message(done) {}

export class HeroChallengeNextModel_Test_C2S extends message({}) {}
export class HeroChallengeNextModelR_Test_S2C extends message(done) {}

export class HeroChallengeJump_Test_C2S extends message(amount) {}
export class HeroChallengeJumpR_Test_S2C extends message(done) {}

export class FinishChess_Test_C2S extends message({}) {}
export class FinishChessR_Test_S2C extends message(doneUnsigned) {}

export class AddChessGrade_Test_C2S extends message(amount) {}
export class AddChessGradeR_Test_S2C extends message(done) {}

export class TriggerDemon_Test_C2S extends message({}) {}
export class TriggerDemonR_Test_S2C extends message(done) {}

/**
 * One of the commands with a signed number. With `amount` instead, a negative value couldn't be
 * expressed.
 */
export class SetTeamExpeditionNum_Test_C2S extends message(signedAmount) {}
export class SetTeamExpeditionNumR_Test_S2C extends message(done) {}

export class EnrollTeamArena_Test_C2S extends message({}) {}
export class EnrollTeamArenaR_Test_S2C extends message(done) {}

export class TeamArenaRandomMember_Test_C2S extends message({}) {}
export class TeamArenaRandomMemberR_Test_S2C extends message(done) {}

export class AddHeroDerma_Test_C2S extends message(entity) {}
export class AddHeroDermaR_Test_S2C extends message(rewarded) {}

export class TeamArenaChangeDt_Test_C2S extends message({}) {}
export class TeamArenaChangeDtR_Test_S2C extends message(done) {}

export class AutoAccountTaskPro_Test_C2S extends message({}) {}
export class AutoAccountTaskProR_Test_S2C extends message(done) {}

export class ZoneBossAutoNextRound_Test_C2S extends message({}) {}
export class ZoneBossAutoNextRoundR_Test_S2C extends message(done) {}

/**
 * `type` and `value` have the same numbers and types as the fields of `entity`, but other names,
 * and callers set fields by name.
 */
export class UpdateZoneBossPro_Test_C2S extends message({
  type: optional(1, 'uint32'),
  value: optional(2, 'uint32'),
}) {}
export class UpdateZoneBossProR_Test_S2C extends message(done) {}

export class AutoCompleteAchieve_Test_C2S extends message({}) {}
export class AutoCompleteAchieveR_Test_S2C extends message(done) {}

/**
 * All three fields are signed, unlike the unsigned codes of most commands that add things.
 */
export class DoneChessAchieve_Test_C2S extends message({
  code: optional(1, 'int32'),
  tp: optional(2, 'int32'),
  key: optional(3, 'int32'),
}) {}
export class DoneChessAchieveR_Test_S2C extends message(done) {}

export class UnlockModule_Test_C2S extends message(feature) {}
export class UnlockModuleR_Test_S2C extends message(done) {}

export class AddChessMoney_Test_C2S extends message(amount) {}
export class AddChessMoneyR_Test_S2C extends message(done) {}

/**
 * The reply is a bare error code, so unlike the other commands built on `entity` that add heroes,
 * this one doesn't return what was gained.
 */
export class AddChessHero_Test_C2S extends message(entity) {}
export class AddChessHeroR_Test_S2C extends message(done) {}

export class AddManorWalkNum_Test_C2S extends message(amount) {}
export class AddManorWalkNumR_Test_S2C extends message(done) {}

export class RefreshManor_Test_C2S extends message({}) {}
export class RefreshManorR_Test_S2C extends message(done) {}

/**
 * The guild takes the place of a code in field 1. It has to be named, as nothing else in the
 * request tells where the robots go.
 */
export class AddManorRobot_Test_C2S extends message({
  guildId: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}
export class AddManorRobotR_Test_S2C extends message(done) {}

export class AddStormWarRobot_Test_C2S extends message({}) {}
export class AddStormWarRobotR_Test_S2C extends message(done) {}

export class AddDiamondLotteryCount_Test_C2S extends message(signedAmount) {}
export class AddDiamondLotteryCountR_Test_S2C extends message(done) {}

/**
 * Opening and closing are two separate commands here, while the manor has one command with a flag
 * for both.
 */
export class OpenTribeBattle_Test_C2S extends message({}) {}
export class OpenTribeBattleR_Test_S2C extends message(done) {}

export class CloseTribeBattle_Test_C2S extends message({}) {}
export class CloseTribeBattleR_Test_S2C extends message(done) {}

export class ClearHeroBag_Test_C2S extends message({}) {}
export class ClearHeroBagR_Test_S2C extends message(doneUnsigned) {}

/**
 * The flag is declared as a number, so a caller has to pass a number and not `true` or `false`.
 */
export class OpenOrCloseManor_Test_C2S extends message({ isClose: optional(1, 'uint32') }) {}
export class OpenOrCloseManorR_Test_S2C extends message(doneUnsigned) {}

export class PeakWarAddRobot_Test_C2S extends message({}) {}
export class PeakWarAddRobotR_Test_S2C extends message(doneUnsigned) {}

export class EnterHighLadder_Test_C2S extends message({}) {}
export class EnterHighLadderR_Test_S2C extends message(done) {}

export class WalkByRandom_Test_C2S extends message({}) {}
export class WalkByRandomR_Test_S2C extends message(done) {}

/**
 * Module and operation are given as text, unlike the numeric `moduleId` in `feature`.
 */
export class Test_Test_C2S extends message({ module: optional(1, 'string'), oper: optional(2, 'string') }) {}
export class TestR_Test_S2C extends message(done) {}

export class addPetEquip_Test_C2S extends message(entity) {}
export class addPetEquipR_Test_S2C extends message(rewarded) {}

/**
 * The reply's error code is unsigned, whereas that of the role equipment command below is signed.
 * The requests are the same.
 */
export class addRole_Test_C2S extends message(entity) {}
export class addRoleR_Test_S2C extends message(rewardedUnsigned) {}

export class addRoleEquip_Test_C2S extends message(entity) {}
export class addRoleEquipR_Test_S2C extends message(rewarded) {}

export class addHorseEquip_Test_C2S extends message(entity) {}
export class addHorseEquipR_Test_S2C extends message(rewarded) {}

export class addHorse_Test_C2S extends message(entity) {}
export class addHorseR_Test_S2C extends message(rewarded) {}

export class OperateHorseRacing_Test_C2S extends message({ type: optional(1, 'uint32') }) {}
export class OperateHorseRacingR_Test_S2C extends message(doneUnsigned) {}

/**
 * The type comes last, as field 3. In several other commands it is field 1, so the numbers can't
 * be copied over.
 */
export class PretendChallenge_Test_C2S extends message({
  bossCode: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
  type: optional(3, 'uint32'),
}) {}
export class PretendChallengeR_Test_S2C extends message(done) {}

/**
 * The first field is `id`, not `code`. An object made for `entity` would leave it unset.
 */
export class AddSpecialPet_Test_C2S extends message({
  id: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}
export class AddSpecialPetR_Test_S2C extends message(doneUnsigned) {}

/**
 * `code` is text here, although it is a number in the other commands. A numeric code has to be
 * converted first.
 */
export class EquipCostsTest_Test_C2S extends message({
  type: optional(1, 'uint32'),
  code: optional(2, 'string'),
  num: optional(3, 'uint32'),
}) {}
/**
 * The cost is field 2, where the reward sets have their reward, so this reply can't be built on
 * `rewarded`.
 */
export class EquipCostsTestR_Test_S2C extends message({
  err: optional(1, 'int32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
}) {}

export class HangUpSkipLayer_Test_C2S extends message({
  layer: optional(1, 'uint32'),
  battleTimes: optional(2, 'uint32'),
}) {}
export class HangUpSkipLayerR_Test_S2C extends message(done) {}

export class GuildBattleChangeDt_Test_C2S extends message({}) {}
export class GuildBattleChangeDtR_Test_S2C extends message(done) {}

export class AddGuildBattleEnrolledGuild_Test_C2S extends message({}) {}
export class AddGuildBattleEnrolledGuildR_Test_S2C extends message(done) {}

/**
 * The list is sent as one string, so it has to go through `JSON.stringify`. For example, `[[1,
 * 1001, 5]]` asks for 5 pieces of code 1001 of entity type 1.
 */
export class AddRewards_Test_C2S extends message({
  /** JSON: a list of `[entity type, code, count]`. */
  rewards: optional(1, 'string'),
}) {}
export class AddRewardsR_Test_S2C extends message(rewardedUnsigned) {}

/**
 * A map holds one value for each key, so an attribute can't be given twice in one command. The
 * values are 64 bits wide, the keys 32.
 */
export class AddAttr_Test_C2S extends message({
  pos: optional(1, 'uint32'),
  attrs: map(2, 'uint32', 'uint64'),
}) {}
/**
 * Field 1 is the error code here and the position in the request. The reply doesn't repeat the
 * position, so the caller has to keep it.
 */
export class AddAttrR_Test_S2C extends message({
  err: optional(1, 'uint32'),
  attrs: map(2, 'uint32', 'uint64'),
}) {}

/**
 * The reply returns the role itself, so the client can replace its copy without another query.
 */
export class FinishRoleSectionTask_Test_C2S extends message({ code: optional(1, 'uint32') }) {}
export class FinishRoleSectionTaskR_Test_S2C extends message({
  err: optional(1, 'uint32'),
  role: optional(2, () => Role_GameDef_S2C),
}) {}

export class AddHangUpQuicklyTimes_Test_C2S extends message(signedAmount) {}
export class AddHangUpQuicklyTimesR_Test_S2C extends message(done) {}

/**
 * Unlike `addPetEquip_Test_C2S`, it names no item, and its reply has no reward to show.
 */
export class OneKeyAddPetEquip_Test_C2S extends message({}) {}
export class OneKeyAddPetEquipR_Test_S2C extends message(done) {}

export class HangupAddRewards_Test_C2S extends message({}) {}
export class HangupAddRewardsR_Test_S2C extends message(rewarded) {}

export class AddGuildDevote_Test_C2S extends message(amount) {}
export class AddGuildDevoteR_Test_S2C extends message(doneUnsigned) {}

export class GetGuildDevoteInfo_Test_C2S extends message({}) {}
/**
 * The number is 64 bits wide, while `AddGuildDevote_Test_C2S` takes 32 bits, so one such command
 * can carry at most 4294967295.
 */
export class GetGuildDevoteInfoR_Test_S2C extends message({
  err: optional(1, 'uint32'),
  num: optional(2, 'uint64'),
}) {}

export class SetRaceTowerNum_Test_C2S extends message({
  type: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}
export class SetRaceTowerNumR_Test_S2C extends message(doneUnsigned) {}

export class LoadAllConfig_Test_C2S extends message({}) {}
export class LoadAllConfigR_Test_S2C extends message(doneUnsigned) {}

/**
 * Uses the same module number as `UnlockModule_Test_C2S`, but answers with a reward.
 */
export class AddModuleRewards_Test_C2S extends message(feature) {}
export class AddModuleRewardsR_Test_S2C extends message(rewardedUnsigned) {}

/** Any command of the server by its name. */
export class MakeTestOper_Test_C2S extends message({
  cmd: optional(1, 'string'),
  /** JSON: the command's arguments. */
  extra: optional(2, 'string'),
}) {}
/**
 * The command's name isn't repeated here. As the form of `retExtra` depends on the command, the
 * caller must remember which one it sent before reading that text.
 */
export class MakeTestOperR_Test_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  /** The command's answer, in a form of its own. */
  retExtra: optional(4, 'string'),
}) {}

export class PetChallengeSkip_Test_C2S extends message({ code: optional(1, 'int32') }) {}
export class PetChallengeSkipR_Test_S2C extends message(done) {}

/**
 * The player is named in the request, and by a 64-bit number, while the code and the key are
 * signed 32-bit ones.
 */
export class NewZoneLuckDrawUpdateInfo_Test_C2S extends message({
  code: optional(1, 'int32'),
  playerId: optional(2, 'int64'),
  key: optional(3, 'int32'),
}) {}
export class NewZoneLuckDrawUpdateInfoR_Test_S2C extends message(done) {}

export class GetMineSubscriberInfo_Test_C2S extends message({ moduleType: optional(1, 'int32') }) {}
/**
 * `info` is a single string, so any structure in it has to be worked out by the reader.
 */
export class GetMineSubscriberInfoR_Test_S2C extends message({
  err: optional(1, 'int32'),
  info: optional(2, 'string'),
}) {}

/**
 * Start and end are signed 32-bit numbers with 2147483647 as the upper limit. A present-day time
 * in milliseconds since 1970 wouldn't fit.
 */
export class SubscriberTrigger_Test_C2S extends message({
  startDt: optional(1, 'int32'),
  endDt: optional(2, 'int32'),
  moduleType: optional(3, 'int32'),
}) {}
export class SubscriberTriggerR_Test_S2C extends message(done) {}

/**
 * The level sits between the code and the count and makes `num` field 3, so `entity` with its
 * `num` in field 2 can't be used.
 */
export class AddSpecialPetRunestone_Test_C2S extends message({
  code: optional(1, 'uint32'),
  level: optional(2, 'uint32'),
  num: optional(3, 'uint32'),
}) {}
export class AddSpecialPetRunestoneR_Test_S2C extends message(rewardedUnsigned) {}

export class TriggerPushGift_Test_C2S extends message({
  code: optional(1, 'int32'),
  gear: optional(2, 'int32'),
}) {}
export class TriggerPushGiftR_Test_S2C extends message(done) {}

/**
 * The one field has number 2, the same as in the reply, and number 1 stays unused. Renumbering it
 * to 1 would change the message on the wire.
 */
export class UnsetGuideInfo_Test_C2S extends message({ guide: optional(2, 'string') }) {}
export class UnsetGuideInfoR_Test_S2C extends message({
  err: optional(1, 'int32'),
  guide: optional(2, 'string'),
}) {}
