import type { GuildAvatarLO, GuildIconLO, GuildSkillLO } from '#config/table/guild';
import type { GuildBaseInfo_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GuildMember_Guild_S2C, SearchGuildR_Guild_S2C } from '#proxy/proto/GuildProto';

export enum GuildModuleEventType {
  GetGuildSkillInfoRResponse = 0,
  GetPlayerGuildRResponse = 1,
  GetGuildListRResponse = 2,
  GetApplyGuildRResponse = 3,
  CreateGuildRResponse = 4,
  /** [reply]: what was found is kept nowhere else. */
  SearchGuildRResponse = 5,
  LearnGuildSkillRResponse = 6,
  ResetGuildSkillRResponse = 7,
  GetMemberListRResponse = 8,
  GetApplyListRResponse = 9,
  SetNoticeRResponse = 10,
  ChangeNameRResponse = 11,
  ModifyRequireRResponse = 12,
  ChangeAvatarRResponse = 13,
  GetDailyActNumRewardRResponse = 14,
  GuildOperationRelieveVice = 15,
  GuildOperationTickOut = 16,
  GuildOperationTransfer = 17,
  GuildOperationQuit = 18,
  GuildOperationJoin = 19,
  GuildOperationCancelJoin = 20,
  GuildOperationAgreeJoin = 21,
  GuildOperationAgreeAll = 22,
  GuildOperationRejectJoin = 23,
  GuildOperationRejectAll = 24,
  GuildDevoteRResponse = 25,
  GuildLogUpdate = 26,
  MemberUpdate = 27,
  GuildDetailUpdate = 28,
  /** The player's membership was told anew; it may be the same. */
  GuildPlayerGuildUpdate = 29,
  /** [cell]: a skill of the training centre was tapped. */
  SelectSkillItemForXLZX = 30,
  /** [cell]: a guild in the list of guilds was tapped. */
  SelectGuildInfoItem = 31,
  /** [cell]: a member's button with what can be done to him. */
  SelectGuildMemberOperateBtn = 32,
  GuildTranscriptInfoUpdate = 33,
  GuildTranscriptBossInfoUpdate = 34,
  /** [reward]: it is the player's by now, and only has to be shown. */
  ChallengeGuildTranscriptRResponse = 35,
  /** [members]: of any guild that was asked for. */
  GetGuildMemberListRResponse = 36,
  /** [choice]: a ground or an emblem for the flag was tapped. */
  SelectGuildAvatarBg = 37,
  SelectGuildAvatar = 38,
}

/** A cell of a list, as far as its screen deals with it. */
export interface CellOf<T> {
  data: T;
  select?: boolean;
}

/** A row in the list of guilds. */
export interface GuildRow {
  readonly guildInfo: GuildBaseInfo_GameDef_S2C;
  /** The player wants to join it, and waits for an answer. */
  readonly applied: boolean;
  selectStatus: boolean;
  readonly index: number;
}

/** A ground or an emblem that a flag can have. */
export interface GuildAvatarSelectItemVo {
  readonly guildIconCfg?: GuildIconLO;
  readonly guildAvatarCfg?: GuildAvatarLO;
  readonly index: number;
  isSelected: boolean;
}

/** A skill of the training centre. */
export interface TrainedSkill {
  readonly iconPath: string;
  readonly maxLevel: number;
  readonly curLevel: number;
  /** It isn't learned, but could be. */
  readonly canActive: boolean;
  /** The row of its level, or of the first one. */
  readonly skillCfg: GuildSkillLO;
  /** Nothing at the top. */
  readonly nextSkillCfg: GuildSkillLO | undefined;
}

type Bare = Exclude<
  GuildModuleEventType,
  | GuildModuleEventType.SearchGuildRResponse
  | GuildModuleEventType.SelectSkillItemForXLZX
  | GuildModuleEventType.SelectGuildInfoItem
  | GuildModuleEventType.SelectGuildMemberOperateBtn
  | GuildModuleEventType.ChallengeGuildTranscriptRResponse
  | GuildModuleEventType.GetGuildMemberListRResponse
  | GuildModuleEventType.SelectGuildAvatarBg
  | GuildModuleEventType.SelectGuildAvatar
>;

export interface GuildEvents extends Record<Bare, []> {
  [GuildModuleEventType.SearchGuildRResponse]: [reply: SearchGuildR_Guild_S2C];
  [GuildModuleEventType.SelectSkillItemForXLZX]: [cell: CellOf<TrainedSkill>];
  [GuildModuleEventType.SelectGuildInfoItem]: [cell: CellOf<GuildRow>];
  [GuildModuleEventType.SelectGuildMemberOperateBtn]: [cell: CellOf<GuildMember_Guild_S2C>];
  [GuildModuleEventType.ChallengeGuildTranscriptRResponse]: [reward: SClientReward_GameDef_S2C | undefined];
  [GuildModuleEventType.GetGuildMemberListRResponse]: [members: readonly GuildMember_Guild_S2C[]];
  [GuildModuleEventType.SelectGuildAvatarBg]: [choice: GuildAvatarSelectItemVo];
  [GuildModuleEventType.SelectGuildAvatar]: [choice: GuildAvatarSelectItemVo];
}
