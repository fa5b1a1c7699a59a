import type { GuildAvatarLO, GuildIconLO } from '#config/table/guild';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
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
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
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
import { hearGuildServer } from './hearGuildServer';
import { OfferedGuilds } from './OfferedGuilds';

export { GuildModuleEventType };

type Guild = GuildBaseInfo_GameDef_S2C;
type Member = GuildMember_Guild_S2C;

const { EGuildPositionTypeNone: NONE, EGuildPositionTypePresbyter: ELDER } = GuildPosition;

/** What a guild may say of itself until its leader finds better words. */
const INVITATIONS = [
  '请你不要再等待，不要再徘徊， 请加入我们的联盟！',
  '勇夺全服联盟第一，一起用双手成就自己的梦想。',
  '没有永恒的游戏，只有永恒的朋友。',
];

/** Where a rank in the guild war unlocks a part of the flag. */
export interface FlagUnlock {
  readonly isUnlock: boolean;
  /** The condition in words. */
  readonly tip: string;
  /** When the guild has won it or, if that is still to come, until when it may wear it, in server seconds. 0: for good. */
  readonly dt: number;
}

const bossMode = fightMode({
  feature: Feature.GuildTranscript,
  open: () => GuildModule.Ins.openSeasonArenaMainView(),
  battles: {
    [BattleType.EBattleTypeGuildTranscript]: {
      name: '联盟boss',
      isModal: true,
      isPaidByReply: true,
      getCampFightCap: () => GuildModule.Ins.getCurBossCfg()?.fightCapacity ?? 0,
    },
  },
});

/** The player's guild, and those that he could join. What it fights and learns stands in the classes below. */
@OpensWith(Feature.Guild, GuildProxy, GuildSkillProxy, GuildTranscriptProxy)
export class GuildModule extends GuildTraining {
  static get Ins(): GuildModule {
    return single(GuildModule);
  }

  /** He has asked a guild that invited him in the chat: once it takes him in, he is led there. */
  isFromChat = false;
  private membership: PlayerGuild_Guild_S2C | undefined;
  private detail: GuildDetail_Guild_S2C | undefined;
  private readonly offered = new OfferedGuilds();
  /** By player, in the order in which the server names them. */
  private readonly members = new Map<number, Member>();
  private applicants: readonly Apply_Guild_S2C[] = [];
  private events: readonly SGuildActionLog_Guild_S2C[] = [];
  /** The guild whose log was asked for. */
  private logOf = 0;

  override onLoad(): void {
    hearGuildServer(this, (tell) => bossMode.afterFight(tell));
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
  }

  override onUpdateData(): void {
    GuildProxy.Ins.GetPlayerGuildRequest([]);
    if (this.isJoinGuild()) GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);
  }

  override onExitGame(): void {
    JumpMgr.Ins.remoModuleJumpConfig(Feature.Guild, this.jumpToGuild);
    const { GuildMain, GuildSignIn, GuildApply, GuildBoss } = NoticeType;
    for (const notice of [GuildMain, GuildSignIn, GuildApply, GuildBoss]) NoticeMgr.Ins.removeCB(notice);
    this.clearGuildCache();
    this.closeTraining();
  }

  // --- the player in his guild ---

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

  /** Today. */
  get hasSignedIn(): boolean {
    return (this.membership?.hDevoteTimes ?? 0) > 0;
  }

  get playerGuildDetail(): GuildDetail_Guild_S2C | undefined {
    return this.detail;
  }
  set playerGuildDetail(record: GuildDetail_Guild_S2C | undefined) {
    this.detail = record;
    const isLedThere = this.isFromChat && record?.guild?.requireInfo?.agreeAll;
    // A guild that wants to think about it mustn't lead him away from what he does by then.
    if (record) this.isFromChat = false;
    if (isLedThere) {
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
    const own = this.getMemberByPlayerId(PlayerModule.Ins.playerInfo?.playerId ?? 0);
    if (this.membership) this.membership.position = own?.position ?? NONE;
    this.dispatchEvent(GuildModuleEventType.MemberUpdate);
  }

  /** Nothing for whoever is no guild mate. */
  getMemberByPlayerId(playerId: number): Member | undefined {
    return this.members.get(playerId);
  }

  removeMemberByPlayerId(playerId: number): Member | undefined {
    const member = this.members.get(playerId);
    this.members.delete(playerId);
    return member;
  }

  /** Those who want to join the player's guild. */
  get applyList(): readonly Apply_Guild_S2C[] {
    return this.applicants;
  }
  set applyList(list: Iterable<Apply_Guild_S2C> | undefined) {
    this.applicants = [...(list ?? [])];
    NoticeMgr.Ins.updateNotice(NoticeType.GuildApply);
  }

  /** What has happened in the guild, the oldest first. */
  get logL(): readonly SGuildActionLog_Guild_S2C[] {
    return this.events;
  }
  set logL(list: Iterable<SGuildActionLog_Guild_S2C> | undefined) {
    this.events = [...(list ?? [])];
  }

  // --- guilds that he could join ---

  get guildInfo(): readonly Guild[] {
    return this.offered.list;
  }
  set guildInfo(list: Iterable<Guild> | undefined) {
    if (list) this.offered.offer(list);
  }

  /** Asks for them anew; `then` comes once they are known, or can't be. */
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
    return this.offered.hasAsked(guildId);
  }

  /** The server has taken his application, or let him withdraw it. */
  apply(guild: Guild): void {
    this.offered.apply(guild);
    this.dispatchEvent(GuildModuleEventType.GuildOperationJoin);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
  }

  withdraw(guildId: number): void {
    if (this.offered.withdraw(guildId)) this.dispatchEvent(GuildModuleEventType.GuildOperationCancelJoin);
    NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
  }

  // --- what the server tells ---

  /** Asks for all that doesn't depend on a guild, once there are guilds for this player. */
  getGuildBaseInfo(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Guild).allow) return;
    this.offered.request();
    GuildProxy.Ins.GetApplyGuildRequest([]);
    GuildProxy.Ins.GetPlayerGuildRequest([]);
  }

  /** `args` are those of `operate`. An answer that comes too late has lost them. */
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
    const isMember = !this.membership || this.position !== NONE;
    if (updateType === GuildUpdateType.Base || updateType === GuildUpdateType.Position)
      this.getGuildBaseInfo();
    if (updateType === GuildUpdateType.Position) PopMgr.Ins.show(i18n('职级改变'));
    if (updateType === GuildUpdateType.Member && isMember) {
      GuildProxy.Ins.GetMemberListRequest([]);
      NoticeMgr.Ins.updateNotice(NoticeType.GuildMain);
    }
    if (updateType === GuildUpdateType.Apply && isMember) GuildProxy.Ins.GetApplyListRequest([]);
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

  // --- ways ---

  /** The hall of his guild, or the guilds that he could join. */
  get homeView(): string {
    return this.isJoinGuild() ? 'GuildMainView' : 'GuildApplicationView';
  }

  jumpToGuild(): void {
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(this.homeView, UILayerType.View);
  }

  /** Back to the boss after a fight, whatever the name says. */
  openSeasonArenaMainView(): void {
    if (UIMgr.Ins.isOpen('GuildTranscriptMainView')) return;
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    UIMgr.Ins.open('GuildTranscriptMainView', UILayerType.View);
  }

  // --- for those who found and lead guilds ---

  /** Words for a new guild's declaration. */
  getNoticeRandom(): string {
    return i18n(INVITATIONS[RandomUtils.getRandomInt(0, INVITATIONS.length - 1)]);
  }

  /** Whether the guild may have this ground or emblem on its flag. */
  checkGuildAvatarUnlock(row: GuildAvatarLO | GuildIconLO | undefined): FlagUnlock | undefined {
    if (!row) return undefined;
    const [kind = GuildCondition.None, rank = 0] = readJson(row.condition);
    if (kind === GuildCondition.None) return { isUnlock: true, tip: i18n('无'), dt: 0 };
    if (kind !== GuildCondition.GuildWarRank) return { isUnlock: false, tip: '', dt: 0 };
    const earned = 'avatar' in row ? this.detail?.exAvatars : this.detail?.exIcons;
    const own = [...(earned ?? [])].find(({ id }) => id === row.id);
    const tip = i18n('冠军联赛巅峰赛区联盟第${0}名', rank);
    return { isUnlock: own !== undefined, tip, dt: own?.dt ?? 0 };
  }

  /** What members know of their guild. */
  private askForGuild(): void {
    GuildProxy.Ins.GetMemberListRequest([]);
    if (!this.skillList.length) GuildSkillProxy.Ins.GetGuildSkillInfoRequest([]);
    if (!this.guildTranscriptInfo) GuildTranscriptProxy.Ins.GetGuildTranscriptInfoRequest([]);
    this.askForLog();
    GuildProxy.Ins.GetApplyListRequest([]);
  }

  /** Once for each guild: from then on it grows by what the server adds. */
  private askForLog(): void {
    const id = this.membership?.guildId ?? 0;
    if (this.logOf === id) return;
    this.logOf = id;
    const forget = () => {
      if (this.logOf === id) this.logOf = 0;
    };
    GuildProxy.Ins.GetGuildActionLogLRequest([new RequestWaiter(undefined, forget)]);
  }

  /** Nothing of one guild belongs to the next. */
  private forgetGuild(): void {
    this.detail = undefined;
    this.members.clear();
    this.applyList = undefined;
    this.events = [];
    this.logOf = 0;
    this.forgetBosses();
    this.skillRpCheck();
    NoticeMgr.Ins.updateNotice(NoticeType.GuildBoss);
  }
}
