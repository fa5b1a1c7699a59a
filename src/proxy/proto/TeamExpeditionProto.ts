/*
 * Gives the messages and enums of the team expedition a name and little else. Requests, pushes and
 * data records are empty, while the replies share one set of fields with just an error code. A
 * reader can therefore tell which message came and, for a reply, its error code, but gets no
 * further content from it. The enums stand apart: no message here refers to them.
 */
import { message, optional } from '#runtime/codec/wire/message';

/**
 * As a numeric enum it also maps back from number to name: index 1 gives `Battle`. The same holds
 * for the other enums here.
 */
export enum TeamExpeditionBattleStatus_TeamExpedition_Enum {
  Zero = 0,
  Battle = 1,
}

/**
 * Player and creep share one numbering, with 0 kept for neither of them.
 */
export enum TeamExpeditionBattleEntityType_TeamExpedition_Enum {
  Zero = 0,
  Player = 1,
  Creep = 2,
}

/**
 * The values are written out, so the order of the lines is free, but a changed number would no
 * longer match what the other side means by it.
 */
export enum TeamExpeditionSkillType_TeamExpedition_Enum {
  Zero = 0,
  One = 1,
  Cross = 2,
  Sector = 3,
  SymmetrySector = 4,
  Circle = 5,
  ConcentricCircle = 6,
  QuaternaryLaw = 7,
  RandomTrack = 8,
  QuaternaryCornerLaw = 9,
  RecoverBlood = 10,
  FullScreen = 11,
  Rage = 12,
}

/**
 * A numbering apart from the skill types: 1 is `Fire` here and `One` there. Both are plain numbers
 * at run time, so a mix-up raises no error.
 */
export enum TeamExpeditionQuaternaryLawType_TeamExpedition_Enum {
  Zero = 0,
  Fire = 1,
  Earth = 2,
  Wind = 3,
  Water = 4,
}

/**
 * Best compared by equality. A test such as `status >= 2` would put `BreakOff` and `TakeEffect`
 * together.
 */
export enum TeamExpeditionSkillStatusType_TeamExpedition_Enum {
  Zero = 0,
  Guide = 1,
  BreakOff = 2,
  TakeEffect = 3,
}

// The client doesn't support this mode yet. The server may send its messages anyway, so they are known by name. Their
// fields aren't declared, as no code reads them.

const done = { err: optional(1, 'uint32') };

/**
 * An empty message that isn't a reply, so it has no `err` either. Code that needs its content must
 * first declare the fields with the numbers the server uses.
 */
export class TeamInfo_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionChallengeInfo_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionInfo_TeamExpedition_S2C extends message({}) {}
/**
 * The empty requests all have the same shape, so the type checker won't notice when one is used in
 * place of another. The class itself is what tells them apart.
 */
export class GetTeamExpeditionInfo_TeamExpedition_C2S extends message({}) {}
/**
 * Built on `done`, as are the other replies below. A reply that gets more fields should spread
 * `done` into its own object, since adding them to the constant would give them to all replies.
 */
export class GetTeamExpeditionInfoR_TeamExpedition_S2C extends message(done) {}
export class GetTeamList_TeamExpedition_C2S extends message({}) {}
export class GetTeamListR_TeamExpedition_S2C extends message(done) {}
export class CreateTeam_TeamExpedition_C2S extends message({}) {}
export class CreateTeamR_TeamExpedition_S2C extends message(done) {}
export class DissolveTeam_TeamExpedition_C2S extends message({}) {}
export class DissolveTeamR_TeamExpedition_S2C extends message(done) {}
export class ApplyTeam_TeamExpedition_C2S extends message({}) {}
export class ApplyTeamR_TeamExpedition_S2C extends message(done) {}
/**
 * A data record despite the request-like name. The request is `GetApplyRecord_TeamExpedition_C2S`,
 * and the push has a `P` after the name.
 */
export class ApplyRecord_TeamExpedition_S2C extends message({}) {}
export class GetApplyRecord_TeamExpedition_C2S extends message({}) {}
export class GetApplyRecordR_TeamExpedition_S2C extends message(done) {}
export class AgreeMember_TeamExpedition_C2S extends message({}) {}
export class AgreeMemberR_TeamExpedition_S2C extends message(done) {}
export class RefuseMember_TeamExpedition_C2S extends message({}) {}
export class RefuseMemberR_TeamExpedition_S2C extends message(done) {}
export class QuitTeam_TeamExpedition_C2S extends message({}) {}
export class QuitTeamR_TeamExpedition_S2C extends message(done) {}
export class TickMember_TeamExpedition_C2S extends message({}) {}
export class TickMemberR_TeamExpedition_S2C extends message(done) {}
export class ChangeFormation_TeamExpedition_C2S extends message({}) {}
export class ChangeFormationR_TeamExpedition_S2C extends message(done) {}
export class TransferLeader_TeamExpedition_C2S extends message({}) {}
export class TransferLeaderR_TeamExpedition_S2C extends message(done) {}
export class SearchTeam_TeamExpedition_C2S extends message({}) {}
export class SearchTeamR_TeamExpedition_S2C extends message(done) {}
export class ApplyRecordP_TeamExpedition_S2C extends message({}) {}
/**
 * One letter separates this push from the record `TeamExpeditionInfo_TeamExpedition_S2C`. With
 * both empty, importing the wrong one goes unnoticed by the type checker.
 */
export class TeamExpeditionInfoP_TeamExpedition_S2C extends message({}) {}
export class Challenge_TeamExpedition_C2S extends message({}) {}
export class ChallengeR_TeamExpedition_S2C extends message(done) {}
export class TeamExpeditionAssistInfoP_TeamExpedition_S2C extends message({}) {}
export class GetTeamExpeditionRewards_TeamExpedition_C2S extends message({}) {}
export class GetTeamExpeditionRewardsR_TeamExpedition_S2C extends message(done) {}
export class ClearApplyRecordP_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionTeamListP_TeamExpedition_S2C extends message({}) {}
export class GetPlayerTeamExpeditionInfo_TeamExpedition_C2S extends message({}) {}
export class GetPlayerTeamExpeditionInfoR_TeamExpedition_S2C extends message(done) {}
export class GetInviteFriendIds_TeamExpedition_C2S extends message({}) {}
export class GetInviteFriendIdsR_TeamExpedition_S2C extends message(done) {}
export class ModifyTeam_TeamExpedition_C2S extends message({}) {}
export class ModifyTeamR_TeamExpedition_S2C extends message(done) {}
export class ApplyLeader_TeamExpedition_C2S extends message({}) {}
export class ApplyLeaderR_TeamExpedition_S2C extends message(done) {}
export class TeamExpeditionPartTeamListP_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionBattleEntityInfo_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionBattleInfo_TeamExpedition_S2C extends message({}) {}
/**
 * Not the same as `TeamExpeditionBattleInfoP_TeamExpedition_S2C` below, although the names are
 * close. Both exports have to stay.
 */
export class BattleInfoP_TeamExpedition_S2C extends message({}) {}
export class AttackCreep_TeamExpedition_C2S extends message({}) {}
export class AttackCreepR_TeamExpedition_S2C extends message(done) {}
export class TeamExpeditionBattleInfoP_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionBattleRecordHeroInfo_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionBattleRecordInfo_TeamExpedition_S2C extends message({}) {}
export class TeamExpeditionBattleRecordInfoP_TeamExpedition_S2C extends message({}) {}
export class ScopeInfo_TeamExpedition_S2C extends message({}) {}
export class BattleRes_TeamExpedition_S2C extends message({}) {}
export class BattleRound_TeamExpedition_S2C extends message({}) {}
export class BattleInfo_TeamExpedition_S2C extends message({}) {}
export class DispatchCmd_TeamExpedition_C2S extends message({}) {}
export class DispatchCmdR_TeamExpedition_S2C extends message(done) {}
/**
 * The push to go with the command above. Unlike the reply `DispatchCmdR_TeamExpedition_S2C`, it
 * has no `err` to check.
 */
export class DispatchCmdP_TeamExpedition_S2C extends message({}) {}
export class Recruit_TeamExpedition_C2S extends message({}) {}
export class RecruitR_TeamExpedition_S2C extends message(done) {}
