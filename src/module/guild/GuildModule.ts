import type { GuildAvatarLO, GuildIconLO } from '#config/table/guild';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { ChatModule } from '#module/chat/ChatModule';
import { CommonModule } from '#module/common/CommonModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { MagicalModule } from '#module/magical/MagicalModule';
import { awaitGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { RankModule } from '#module/rank/RankModule';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type Apply_Guild_S2C,
  GuildCondition,
  type GuildDetail_Guild_S2C,
  type GuildMember_Guild_S2C,
  type GuildOperation_Guild_C2S,
  type GuildOperationR_Guild_S2C,
  GuildPosition,
  type GuildUpdateP_Guild_S2C,
  GuildUpdateType,
  type PlayerGuild_Guild_S2C,
  type SGuildActionLog_Guild_S2C,
} from '#proxy/proto/GuildProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { GuildSkillProxy } from '#proxy/proxy/GuildSkillProxy';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { RandomUtils } from '#runtime/RandomUtils';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { afterOperation, type Target } from './afterOperation';
import { GuildModuleEventType } from './GuildModuleEventType';
import { GuildTraining, skillDots } from './GuildTraining';
import { guildRequests } from './guildRequests';
import { hearGuildServer } from './hearGuildServer';
import { OfferedGuilds } from './OfferedGuilds';

export { GuildModuleEventType };

type Guild = GuildBaseInfo_GameDef_S2C;
type Member = GuildMember_Guild_S2C;

const { EGuildPositionTypeNone: NONE, EGuildPositionTypePresbyter: ELDER } = GuildPosition;

/** Suggested declarations for a new guild; its leader can write another one. */
const SUGGESTED_DECLARATIONS = [
  '请你不要再等待，不要再徘徊， 请加入我们的联盟！',
  '勇夺全服联盟第一，一起用双手成就自己的梦想。',
  '没有永恒的游戏，只有永恒的朋友。',
];

/** Whether the guild may use a part of the flag, which a rank in the guild war may unlock. */
export interface FlagUnlock {
  readonly isUnlock: boolean;
  /** The condition in words. */
  readonly tip: string;
  /** Server time in seconds. In the future: when the right to use it ends; in the past: when it was earned. */
  readonly dt: number;
}

const bossMode = fightMode({
  feature: Feature.GuildTranscript,
  open: () => GuildModule.Ins.openBoss(),
  battles: {
    [BattleType.EBattleTypeGuildTranscript]: {
      name: '联盟boss',
      isModal: true,
      isPaidByReply: true,
      getCampFightCap: () => GuildModule.Ins.getCurBossCfg()?.fightCapacity ?? 0,
    },
  },
});

/** The player's guild, and the guilds to join. The base classes hold the bosses and the skills. */
@OpensWith(Feature.Guild, GuildProxy, GuildSkillProxy, GuildTranscriptProxy)
export class GuildModule extends GuildTraining {
  static get Ins(): GuildModule {
    return single(GuildModule);
  }

  /** The latest application answers an invitation in the chat: if the guild accepts at once, its hall opens. */
  isFromChat = false;
  private membership: PlayerGuild_Guild_S2C | undefined;
  private detail: GuildDetail_Guild_S2C | undefined;
  private readonly offered = new OfferedGuilds();
  /** By player id, in the server's order. */
  private readonly members = new Map<number, Member>();
  private applicants: readonly Apply_Guild_S2C[] = [];
  private events: readonly SGuildActionLog_Guild_S2C[] = [];
  /** Id of the guild whose log was requested; 0: none. */
  private logGuildId = 0;

  override onLoad(): void {
    hearGuildServer(this, (update) => bossMode.afterFight(update));
  }

  /**
   * Whether the last fight with the guild's boss isn't over, so that the price of the next one is unknown. If its request
   * is pending, a player who has tapped is told.
   */
  mustWaitForBoss(): boolean {
    return bossMode.mustWait();
  }

  /** Fights the guild's boss, if one is left. */
  fightBoss(isPaid: boolean): void {
    const stage = this.getCurBossCfg()?.id;
    // The reply brings the reward, which the battle's result doesn't show.
    if (stage) bossMode.request((args) => guildRequests.challengeBoss(stage, isPaid, args), awaitGains);
  }

  override onEnterGame(): void {
    this.getGuildBaseInfo();
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () => {
      if (!this.membership) this.getGuildBaseInfo();
    });
    JumpMgr.Ins.addModuleJumpConfig(Feature.Guild, this.jumpToGuild, this);
    const { GuildMain, GuildManager, GuildSignIn, GuildApply, GuildBoss, GuildSkill } = NoticeType;
    const notices = NoticeMgr.Ins;
    notices.setChildType(GuildMain, [GuildManager, GuildBoss, GuildSkill]);
    notices.setChildType(GuildManager, [GuildSignIn, GuildApply]);
    notices.setChildType(
      GuildSkill,
      skillDots.map(([, notice]) => notice),
    );
    notices.registerCB(GuildMain, () => !this.isJoinGuild() && !this.myselfApplicationList.length, this);
    notices.registerCB(GuildSignIn, () => this.isJoinGuild() && !this.hasSignedIn, this);
    notices.registerCB(GuildApply, () => this.position >= ELDER && this.applicants.length > 0, this);
    notices.registerCB(GuildBoss, () => this.hasFreeFight, this);
    this.openTraining();
    this.showBossRewards();
  }

  override onUpdateData(): void {
    GuildProxy.Ins.GetPlayerGuildRequest([]);
    if (!this.isJoinGuild()) return;
    // Other members may have fought the boss in the meantime.
    const boss = this.getCurBossCfg();
    if (boss) this.fetchGuildTranscriptDate(boss.id);
    GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);
  }

  override onExitGame(): void {
    this.clearGuildCache();
    this.closeTraining();
  }

  // --- the player's membership ---

  get playerGuild(): PlayerGuild_Guild_S2C | undefined {
    return this.membership;
  }
  set playerGuild(record: PlayerGuild_Guild_S2C | undefined) {
    const isOther = (record?.guildId ?? 0) !== (this.membership?.guildId ?? 0);
    if (isOther) this.forgetGuild();
    this.membership = record;
    if (isOther && record) ChatModule.Ins.changeGuild();
    if (this.isJoinGuild()) this.askForGuild();
    this.dispatchEvent(GuildModuleEventType.GuildPlayerGuildUpdate);
    PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
    MagicalModule.Ins.updateReformDots();
    const { GuildSignIn, GuildMain, HeroTransform, ToyTransform } = NoticeType;
    for (const notice of [GuildSignIn, GuildMain, HeroTransform, ToyTransform])
      NoticeMgr.Ins.updateNotice(notice);
  }

  isJoinGuild(): boolean {
    return Boolean(this.membership?.guildId) && this.position !== NONE;
  }

  /** `None` without a guild. */
  get position(): GuildPosition {
    return this.membership?.position ?? NONE;
  }

  /** Whether the player has done today's sign-in. */
  get hasSignedIn(): boolean {
    return (this.membership?.hDevoteTimes ?? 0) > 0;
  }

  get playerGuildDetail(): GuildDetail_Guild_S2C | undefined {
    return this.detail;
  }
  set playerGuildDetail(record: GuildDetail_Guild_S2C | undefined) {
    this.detail = record;
    const opensHall = this.isFromChat && record?.guild?.requireInfo?.agreeAll;
    // Reset in any case: a guild that accepts later mustn't interrupt what the player is doing by then.
    if (record) this.isFromChat = false;
    if (opensHall) {
      UIMgr.Ins.closeByLayerType(UILayerType.View);
      this.jumpToGuild();
    }
    this.dispatchEvent(GuildModuleEventType.GuildDetailUpdate);
    for (const notice of [NoticeType.GuildSignIn, NoticeType.GuildMain]) NoticeMgr.Ins.updateNotice(notice);
  }

  get memberList(): readonly Member[] {
    return [...this.members.values()];
  }
  set memberList(list: Iterable<Member> | undefined) {
    this.members.clear();
    for (const member of list ?? []) this.members.set(member.baseInfo?.playerId ?? 0, member);
    const ownRecord = this.getMemberByPlayerId(PlayerModule.Ins.playerInfo?.playerId ?? 0);
    if (this.membership) this.membership.position = ownRecord?.position ?? NONE;
    this.dispatchEvent(GuildModuleEventType.MemberUpdate);
  }

  /** Undefined for players outside the guild. */
  getMemberByPlayerId(playerId: number): Member | undefined {
    return this.members.get(playerId);
  }

  removeMemberByPlayerId(playerId: number): Member | undefined {
    const member = this.members.get(playerId);
    this.members.delete(playerId);
    return member;
  }

  /** Pending applications to the player's guild. */
  get applyList(): readonly Apply_Guild_S2C[] {
    return this.applicants;
  }
  set applyList(list: Iterable<Apply_Guild_S2C> | undefined) {
    this.applicants = [...(list ?? [])];
    NoticeMgr.Ins.updateNotice(NoticeType.GuildApply);
  }

  /** The guild's log, the oldest entry first. */
  get logL(): readonly SGuildActionLog_Guild_S2C[] {
    return this.events;
  }
  set logL(list: Iterable<SGuildActionLog_Guild_S2C> | undefined) {
    this.events = [...(list ?? [])];
  }

  // --- guilds that the player could join ---

  get guildInfo(): readonly Guild[] {
    return this.offered.list;
  }
  set guildInfo(list: Iterable<Guild> | undefined) {
    if (list) this.offered.offer(list);
  }

  /** Requests the guilds again; `then` is called when the request has ended, even if it failed. */
  renewGuilds(then: () => void): void {
    this.offered.request(then);
  }

  get myselfApplicationList(): readonly Guild[] {
    return this.offered.applications;
  }
  set myselfApplicationList(list: Iterable<Guild> | undefined) {
    this.offered.setApplications(list ?? []);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
  }

  isApplied(guildId: number): boolean {
    return this.offered.hasApplied(guildId);
  }

  /** Stores an application that the server has received. */
  apply(guild: Guild): void {
    this.offered.apply(guild);
    this.dispatchEvent(GuildModuleEventType.GuildOperationJoin);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
  }

  /** Removes an application that the server has cancelled. */
  withdraw(guildId: number): void {
    if (this.offered.withdraw(guildId)) this.dispatchEvent(GuildModuleEventType.GuildOperationCancelJoin);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
  }

  // --- server messages ---

  /** If guilds are unlocked, requests the guilds to join, and the player's applications and membership. */
  getGuildBaseInfo(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Guild).allow) return;
    this.offered.request();
    GuildProxy.Ins.GetApplyGuildRequest([]);
    GuildProxy.Ins.GetPlayerGuildRequest([]);
  }

  /** `args` are those of `guildRequests.operate`; they are missing if the reply comes after the request's timeout. */
  operationHandle(reply: GuildOperationR_Guild_S2C, args: readonly unknown[]): void {
    const [request, target, isFromChat] = args as [GuildOperation_Guild_C2S?, Target?, unknown?];
    if (!request) {
      this.getGuildBaseInfo();
      return;
    }
    if (reply.playerGuild) this.playerGuild = reply.playerGuild;
    if (reply.guildDetail) this.playerGuildDetail = reply.guildDetail;
    afterOperation(this, request.operationType, target, isFromChat === true);
  }

  guildUpdate({ updateType }: GuildUpdateP_Guild_S2C): void {
    const mayBeMember = !this.membership || this.position !== NONE;
    if (updateType === GuildUpdateType.Base || updateType === GuildUpdateType.Position)
      this.getGuildBaseInfo();
    if (updateType === GuildUpdateType.Position) PopMgr.Ins.show(i18n('职级改变'));
    if (updateType === GuildUpdateType.Member && mayBeMember) {
      GuildProxy.Ins.GetMemberListRequest([]);
      NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
    }
    if (updateType === GuildUpdateType.Apply && mayBeMember) GuildProxy.Ins.GetApplyListRequest([]);
  }

  clearGuildCache(): void {
    this.skillList = undefined;
    this.resetNum = 0;
    this.offered.clear();
    this.playerGuild = undefined;
    this.playerGuildDetail = undefined;
    this.memberList = undefined;
    this.applyList = undefined;
    this.logL = undefined;
    this.isFromChat = false;
    this.forgetBosses();
  }

  // --- navigation ---

  /** Name of the screen to open: the guild's hall, or without a guild the list of guilds to join. */
  get homeView(): string {
    return this.isJoinGuild() ? 'GuildMainView' : 'GuildApplicationView';
  }

  jumpToGuild(): void {
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(this.homeView, UILayerType.View);
  }

  /** Opens the guild's boss, also after a fight. Without a guild, opens the list of guilds to join. */
  openBoss(): void {
    if (this.isJoinGuild()) this.openSeasonArenaMainView();
    else this.jumpToGuild();
  }

  /** Despite its name, opens the guild's boss. */
  openSeasonArenaMainView(): void {
    if (UIMgr.Ins.isOpen('GuildTranscriptMainView')) return;
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    UIMgr.Ins.open('GuildTranscriptMainView', UILayerType.View);
  }

  // --- founding and leading a guild ---

  /** A random suggestion for a new guild's declaration. */
  getNoticeRandom(): string {
    return i18n(SUGGESTED_DECLARATIONS[RandomUtils.getRandomInt(0, SUGGESTED_DECLARATIONS.length - 1)]);
  }

  /** Whether the guild may use this background or emblem on its flag. */
  checkGuildAvatarUnlock(row: GuildAvatarLO | GuildIconLO | undefined): FlagUnlock | undefined {
    if (!row) return undefined;
    const [kind = GuildCondition.None, rank = 0] = readJson(row.condition);
    if (kind === GuildCondition.None) return { isUnlock: true, tip: i18n('无'), dt: 0 };
    if (kind !== GuildCondition.GuildWarRank) return { isUnlock: false, tip: '', dt: 0 };
    const earned = 'avatar' in row ? this.detail?.exAvatars : this.detail?.exIcons;
    const earnedPart = [...(earned ?? [])].find(({ id }) => id === row.id);
    const tip = i18n('冠军联赛巅峰赛区联盟第${0}名', rank);
    return { isUnlock: earnedPart !== undefined, tip, dt: earnedPart?.dt ?? 0 };
  }

  /** Requests the data that only members can see. */
  private askForGuild(): void {
    GuildProxy.Ins.GetMemberListRequest([]);
    if (!this.skillList.length) GuildSkillProxy.Ins.GetGuildSkillInfoRequest([]);
    if (!this.guildTranscriptInfo) GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);
    this.askForLog();
    GuildProxy.Ins.GetApplyListRequest([]);
  }

  /** Requests the log once per guild; later entries are pushed by the server. */
  private askForLog(): void {
    const id = this.membership?.guildId ?? 0;
    if (this.logGuildId === id) return;
    this.logGuildId = id;
    GuildProxy.Ins.GetGuildActionLogLRequest([]);
  }

  /** Discards the previous guild's data when the player joins another guild or leaves. */
  private forgetGuild(): void {
    this.detail = undefined;
    this.members.clear();
    this.applyList = undefined;
    this.events = [];
    this.logGuildId = 0;
    // It names the player's guild.
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypeGuild);
    this.forgetBosses();
    this.skillRpCheck();
    NoticeMgr.Ins.updateNotice(NoticeType.GuildBoss);
  }
}
