import type { GuildAvatarLO, GuildIconLO, GuildSkillLO } from '#config/table/guild';
import type { GuildBaseInfo_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GuildMember_Guild_S2C, SearchGuildR_Guild_S2C } from '#proxy/proto/GuildProto';

export enum GuildModuleEventType {
  GetGuildSkillInfoRResponse = 0,
  GetPlayerGuildRResponse = 1,
  GetGuildListRResponse = 2,
  GetApplyGuildRResponse = 3,
  CreateGuildRResponse = 4,
  /** [reply]: the search result, which the store doesn't keep. */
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
  /** The server has sent the player's membership, which may be unchanged. */
  GuildPlayerGuildUpdate = 29,
  /** [cell]: a skill of the training centre was tapped. */
  SelectSkillItemForXLZX = 30,
  /** [cell]: a guild in the list of guilds was tapped. */
  SelectGuildInfoItem = 31,
  /** [cell]: the menu button in a member's row was tapped. */
  SelectGuildMemberOperateBtn = 32,
  GuildTranscriptInfoUpdate = 33,
  GuildTranscriptBossInfoUpdate = 34,
  /** [reward]: the stores have already added it, so it only has to be shown. */
  ChallengeGuildTranscriptRResponse = 35,
  /** [members]: those of the requested guild, which needn't be the player's. */
  GetGuildMemberListRResponse = 36,
  /** [choice]: a background for the flag was tapped. */
  SelectGuildAvatarBg = 37,
  /** [choice]: an emblem for the flag was tapped. */
  SelectGuildAvatar = 38,
}

/** The members of a list cell that its screen uses. */
export interface CellOf<T> {
  data: T;
  select?: boolean;
}

/** A row in the list of guilds. */
export interface GuildRow {
  /** The guild's id, by which its row keeps its cell. */
  readonly alterOptiId: number;
  readonly guildInfo: GuildBaseInfo_GameDef_S2C;
  /** The player has applied and waits for an answer. */
  readonly applied: boolean;
  selectStatus: boolean;
  readonly index: number;
}

/** A background (`guildIconCfg`) or an emblem (`guildAvatarCfg`) that a flag can have. */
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
  /** The skill isn't learned, but unlocked. */
  readonly canActive: boolean;
  /** The current level's row; that of level 1 if the skill isn't learned. */
  readonly skillCfg: GuildSkillLO;
  /** Undefined at the highest level. */
  readonly nextSkillCfg: GuildSkillLO | undefined;
}

type EventWithoutValues = Exclude<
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

export interface GuildEvents extends Record<EventWithoutValues, []> {
  [GuildModuleEventType.SearchGuildRResponse]: [reply: SearchGuildR_Guild_S2C];
  [GuildModuleEventType.SelectSkillItemForXLZX]: [cell: CellOf<TrainedSkill>];
  [GuildModuleEventType.SelectGuildInfoItem]: [cell: CellOf<GuildRow>];
  [GuildModuleEventType.SelectGuildMemberOperateBtn]: [cell: CellOf<GuildMember_Guild_S2C>];
  [GuildModuleEventType.ChallengeGuildTranscriptRResponse]: [reward: SClientReward_GameDef_S2C | undefined];
  [GuildModuleEventType.GetGuildMemberListRResponse]: [members: readonly GuildMember_Guild_S2C[]];
  [GuildModuleEventType.SelectGuildAvatarBg]: [choice: GuildAvatarSelectItemVo];
  [GuildModuleEventType.SelectGuildAvatar]: [choice: GuildAvatarSelectItemVo];
}
