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
import { hearWarServer } from './hearWarServer';
import { GuildWarEventType } from './types/GuildWarEventType';
import type { GuildWarBattleStatus } from './types/GuildWarType';
import { WarBattles } from './WarBattles';
import { roundId, WarTimes, warNow } from './WarTimes';

export { GuildWarEventType };

/** Seconds between requests for the next league's timetable. */
const RETRY_INTERVAL = 5;

const { GuildWar, GuildWarEntrance, GuildWarApply } = NoticeType;

/** The guild war, a league played in rounds: the guilds that take part, the timetable and the results. */
@OpensWith(Feature.GuildWar, GuildWarProxy)
export class GuildWarModule extends WarBattles {
  static get Ins(): GuildWarModule {
    return single(GuildWarModule);
  }

  opponent: WarGuildEntity_GuildWar_S2C | undefined;
  zoneInfo = new WarZoneInfo_GuildWar_S2C();
  lastEnroll = new PlayerEnrollInfo_GuildWar_S2C();
  /** State of each road's fight, written and used by the field of `GuildWarMainView`. */
  readonly battleStatus = new Map<number, GuildWarBattleStatus>();
  private ownGuild: WarGuildEntity_GuildWar_S2C | undefined;
  /** When the server has sent `ownGuild`. The timetable may come later. */
  private ownDt = 0;
  private flares: ZhaoMingInfo_GuildWar_S2C | undefined;
  private guildId = 0;
  /** Start of the phase that `followPhases` has seen last. */
  private lastPhase = 0;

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
    this.timers.every(1, this.followPhases);
  }

  override onUpdateData(): void {
    if (this.guildId) this.ask();
  }

  override onExitGame(): void {
    this.guildId = 0;
    this.forget();
  }

  // --- guilds and players ---

  /** The player's guild with its members on the roads; undefined if it doesn't take part. */
  get self(): WarGuildEntity_GuildWar_S2C | undefined {
    return this.ownGuild;
  }
  set self(record: WarGuildEntity_GuildWar_S2C | undefined) {
    this.ownGuild = record;
    this.ownDt = warNow();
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
    return this.ownGuild?.routes.find(({ index }) => index === route);
  }

  /** One of the two guilds of the current match, or a guild from the list of battles. */
  override getGuildInfo(guildId: number): GuildBaseInfo_GameDef_S2C | undefined {
    const known = [this.ownGuild, this.opponent].find((side) => side?.guild?.id === guildId);
    return known?.guild ?? super.getGuildInfo(guildId);
  }

  /** Rounds a number of opponents to a multiple of 5, as a flare gives only an estimate. */
  getAboutNum(num: number): number {
    return Math.round(num / 5) * 5 || num;
  }

  /** Whether the player can sign up for this round and hasn't yet. */
  get canEnroll(): boolean {
    return (
      this.isGameStart() &&
      this.isAchieve() &&
      this.getCurPhaseInfo().status === WarPhase.Adjust &&
      this.times.roundAt(this.ownDt) === this.curRoundPhaseTiemInfo &&
      !this.ownGuild?.selfEnrolled
    );
  }

  /** Whether the player fought for this guild in a round, that is, signed up for it last or fought one of its duels. */
  tookPart(round: number, roads: Iterable<RouteBattleRecord_GuildWar_S2C>): boolean {
    const phases = this.getRoundDtsByRound(round)?.sInfos;
    const { dt, guildId } = this.lastEnroll;
    // A player who was expelled after signing up may have fought against this guild.
    if (phases?.some(({ startDt, endDt }) => startDt <= dt && dt < endDt)) return guildId === this.guildId;
    const ownId = PlayerModule.Ins.playerInfo?.playerId;
    return [...roads].some(({ records }) =>
      records.some((duel) => [duel.challenger, duel.beChallenger].includes(ownId ?? 0)),
    );
  }

  // --- timetable ---

  /** Whether a league is running. */
  isGameStart(): boolean {
    const { startDt, endDt } = this.zoneInfo;
    return startDt <= warNow() && warNow() < endDt;
  }

  /** Whether the player's guild was admitted to the league. */
  isAchieve(): boolean {
    return this.ownGuild?.guild !== undefined;
  }

  /** Whether the player's guild is fighting: it has a zone, and the rounds have begun. */
  get isAtWar(): boolean {
    const { status } = this.getCurPhaseInfo();
    return this.isGameStart() && this.isAchieve() && this.zoneInfo.id > 0 && status > WarPhase.ZoneMatch;
  }

  getCurPhaseInfo(): StatusInfo_GuildWar_S2C {
    return this.getCurPhaseInfoByTime(warNow());
  }

  get reachedPhase(): StatusInfo_GuildWar_S2C {
    return this.times.reachedPhase;
  }

  /** Stores the timetable. If it is that of a new league, the battles of the last one are discarded. */
  takeTimes(times: WarTimes): void {
    const isNew = roundId(times.round(1)) !== roundId(this.times.round(1));
    this.times = times;
    if (isNew) this.forgetBattles();
    this.lastPhase = this.reachedPhase.startDt;
    this.updateNotices();
  }

  // --- requests ---

  /** Requests the timetable and the war's state, and the battles if the guild is fighting. */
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

  /** Runs even if no screen of the war is open: the guild's hall and the home screen show when players can sign up. */
  private followPhases(): void {
    if (!this.guildId || !this.times.isKnown) return;
    const { status, startDt, endDt } = this.reachedPhase;
    // The league is over, but the server didn't know the next one yet when it was asked.
    const isNextUnknown = startDt === endDt && warNow() % RETRY_INTERVAL === 0;
    // Not its kind: while the page was hidden, a whole round may have passed.
    if (startDt === this.lastPhase && !isNextUnknown) return;
    this.lastPhase = startDt;
    this.updateNotices();
    if (status <= WarPhase.Adjust) this.ask();
  }

  private updateNotices(): void {
    for (const notice of [GuildWarEntrance, GuildWarApply]) NoticeMgr.Ins.updateNotice(notice);
    // The guild's button on the home screen shows it, too.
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
