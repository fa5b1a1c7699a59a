import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import {
  type GetGuildWarInfoR_GuildWar_S2C,
  PlayerEnrollInfo_GuildWar_S2C,
  type RouteBattleRecord_GuildWar_S2C,
  type RouteInfo_GuildWar_S2C,
  type StatusInfo_GuildWar_S2C,
  type WarGuildEntity_GuildWar_S2C,
  WarZoneInfo_GuildWar_S2C,
  type ZhaoMingInfo_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';
import { GuildWarProxy } from '#proxy/proxy/GuildWarProxy';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { hearWarServer } from './hearWarServer';
import { GuildWarEventType } from './types/GuildWarEventType';
import type { GuildWarBattleStatus } from './types/GuildWarType';
import { WarBattles } from './WarBattles';
import { roundId, WarTimes, warNow } from './WarTimes';

export { GuildWarEventType };

/** Seconds. */
const ASK_AGAIN = 5;

const { GuildWar, GuildWarEntrance, GuildWarApply } = NoticeType;

/** The league of the guilds: who takes part, when, against whom, and what has come of it. */
@OpensWith(Feature.GuildWar, GuildWarProxy)
export class GuildWarModule extends WarBattles {
  static get Ins(): GuildWarModule {
    return single(GuildWarModule);
  }

  opponent: WarGuildEntity_GuildWar_S2C | undefined;
  zoneInfo = new WarZoneInfo_GuildWar_S2C();
  lastEnroll = new PlayerEnrollInfo_GuildWar_S2C();
  /** For the screen that shows all in one picture: it tells by itself how far each road's fight has come. */
  readonly battleStatus = new Map<number, GuildWarBattleStatus>();
  private own: WarGuildEntity_GuildWar_S2C | undefined;
  /** The round in which the server has told of it. */
  private ownRound = 0;
  private flares: ZhaoMingInfo_GuildWar_S2C | undefined;
  private guildId = 0;
  private lastPhase: WarPhase = WarPhase.Close;
  private timer = 0;

  override onLoad(): void {
    hearWarServer(this);
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    notices.setChildType(GuildWar, GuildWarApply);
    for (const notice of [GuildWarEntrance, GuildWarApply]) {
      notices.registerCB(notice, () => this.canEnroll, this, Feature.GuildWar);
    }
    this.hear(GuildModule.Ins, GuildModuleEventType.GuildPlayerGuildUpdate, this.followGuild);
    this.followGuild();
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callInterval(1, this.followPhases, this);
  }

  override onUpdateData(): void {
    if (this.guildId) this.ask();
  }

  override onExitGame(): void {
    for (const notice of [GuildWarEntrance, GuildWarApply]) NoticeMgr.Ins.removeCB(notice);
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.guildId = 0;
    this.forget();
  }

  // --- who fights ---

  /** The own guild, with its members on the roads; nothing while it takes no part. */
  get self(): WarGuildEntity_GuildWar_S2C | undefined {
    return this.own;
  }
  set self(record: WarGuildEntity_GuildWar_S2C | undefined) {
    this.own = record;
    this.ownRound = roundId(this.curRoundPhaseTiemInfo);
    this.dispatchEvent(GuildWarEventType.SelfGuildInfoUpdate);
    this.updateNotices();
  }

  get zmInfo(): ZhaoMingInfo_GuildWar_S2C | undefined {
    return this.flares;
  }
  set zmInfo(record: ZhaoMingInfo_GuildWar_S2C | undefined) {
    this.flares = record;
    this.dispatchEvent(GuildWarEventType.ZmInfoUpdate);
  }

  takeInfo(reply: GetGuildWarInfoR_GuildWar_S2C): void {
    this.opponent = reply.opponent;
    this.zoneInfo = reply.zoneInfo ?? new WarZoneInfo_GuildWar_S2C();
    this.lastEnroll = reply.lastEnroll ?? new PlayerEnrollInfo_GuildWar_S2C();
    this.zmInfo = reply.zmInfo;
    this.self = reply.self;
    this.dispatchEvent(GuildWarEventType.GetGuildWarInfoRResponse);
  }

  getMyRouteInfoByRouteIndex(route: number): RouteInfo_GuildWar_S2C | undefined {
    return this.own?.routes.find(({ index }) => index === route);
  }

  /** A guild that the battles or the war's records name. */
  override getGuildInfo(guildId: number): GuildBaseInfo_GameDef_S2C | undefined {
    const known = [this.own, this.opponent].find((side) => side?.guild?.id === guildId);
    return known?.guild ?? super.getGuildInfo(guildId);
  }

  /** What a flare lets one guess: a handful more or less can't be told apart from so far away. */
  getAboutNum(num: number): number {
    return Math.round(num / 5) * 5 || num;
  }

  /** He may take part in this round, and doesn't yet. */
  get canEnroll(): boolean {
    return (
      this.isAchieve() &&
      this.getCurPhaseInfo().status === WarPhase.Adjust &&
      this.ownRound === roundId(this.curRoundPhaseTiemInfo) &&
      !this.own?.selfEnrolled
    );
  }

  /** He was enrolled in a round, as far as one can tell: in the last one, or where he stands in its duels. */
  tookPart(round: number, roads: Iterable<RouteBattleRecord_GuildWar_S2C>): boolean {
    const phases = this.getRoundDtsByRound(round)?.sInfos;
    const { dt } = this.lastEnroll;
    const isLast = phases?.some(({ startDt, endDt }) => startDt <= dt && dt < endDt) ?? false;
    const own = PlayerModule.Ins.playerInfo?.playerId;
    return (
      isLast ||
      [...roads].some(({ records }) =>
        records.some((duel) => [duel.challenger, duel.beChallenger].includes(own ?? 0)),
      )
    );
  }

  // --- when ---

  /** A league runs. */
  isGameStart(): boolean {
    const { startDt, endDt } = this.zoneInfo;
    return startDt <= warNow() && warNow() < endDt;
  }

  /** The own guild was let into it. */
  isAchieve(): boolean {
    return this.own?.guild !== undefined;
  }

  /** The guild fights: it has a zone, and the rounds have begun. */
  get isAtWar(): boolean {
    const { status } = this.getCurPhaseInfo();
    return this.isGameStart() && this.isAchieve() && this.zoneInfo.id > 0 && status > WarPhase.ZoneMatch;
  }

  getCurPhaseInfo(): StatusInfo_GuildWar_S2C {
    return this.getCurPhaseInfoByTime(warNow());
  }

  /** A new league: nothing of the last one holds. */
  takeTimes(times: WarTimes): void {
    const isNew = roundId(times.round(1)) !== roundId(this.times.round(1));
    this.times = times;
    if (isNew) this.forgetBattles();
    this.lastPhase = this.getCurPhaseInfo().status;
    this.updateNotices();
  }

  // --- asking ---

  /** How the war stands, with its timetable, and the battles once there are any. */
  ask(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.GuildWar).allow) return;
    GuildWarProxy.Ins.GetAllRoundStatusDtRequest([]);
    GuildWarProxy.Ins.GetGuildWarInfoRequest([
      new RequestWaiter(() => {
        if (!this.isAtWar) return;
        GuildWarProxy.Ins.GetBattleListRequest([]);
        GuildWarProxy.Ins.GetBattleRecordRequest([]);
      }),
    ]);
  }

  protected override askForFighters(): void {
    if (this.opponent && !this.opponent.routes.length) GuildWarProxy.Ins.GetGuildWarInfoRequest([]);
  }

  private followGuild(): void {
    const { playerGuild } = GuildModule.Ins;
    const id = GuildModule.Ins.isJoinGuild() ? (playerGuild?.guildId ?? 0) : 0;
    if (id === this.guildId) return;
    this.guildId = id;
    this.forget();
    if (id) this.ask();
  }

  /** Also without any screen of the war: the hall's gate and the adventure say when one may enrol. */
  private followPhases(): void {
    if (!this.guildId || !this.times.isKnown) return;
    const { status, startDt, endDt } = this.getCurPhaseInfo();
    // The league is over, and the server hadn't got there when it was asked for the next one.
    const isUntold = startDt === endDt && warNow() % ASK_AGAIN === 0;
    if (status === this.lastPhase && !isUntold) return;
    this.lastPhase = status;
    this.updateNotices();
    if (status === WarPhase.Close || status === WarPhase.Adjust) this.ask();
  }

  private updateNotices(): void {
    for (const notice of [GuildWarEntrance, GuildWarApply]) NoticeMgr.Ins.updateNotice(notice);
    // The guild's button says it, too.
    HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
  }

  private forget(): void {
    this.times = new WarTimes();
    this.opponent = undefined;
    this.zoneInfo = new WarZoneInfo_GuildWar_S2C();
    this.lastEnroll = new PlayerEnrollInfo_GuildWar_S2C();
    this.zmInfo = undefined;
    this.self = undefined;
    this.battleStatus.clear();
    this.forgetBattles();
  }
}
