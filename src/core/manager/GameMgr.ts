import { Account } from '#core/agent/Account';
import { AgentEventType } from '#core/agent/AgentEventType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { releases } from '#core/stage/releases';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { twoDigits } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { ResourceEventType } from '#extension/resources/ResourceEventType';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { PingR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { Hearing } from '#runtime/Hearing';
import { Listener } from '#runtime/Listener';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { Timers } from '#runtime/Timers';

/** Seconds. */
const PING_INTERVAL = 15;
/** Number of unanswered pings after which the connection counts as lost, even if the socket is open. */
const MAX_MISSED_PINGS = 3;
/** Maximum seconds that the client's clock may be behind the server's. */
export const MAX_CLOCK_LAG = 2;
/** Seconds until the view that reconnects is opened again after its files failed to load. */
const REOPEN_DELAY = 2;
/** Closed in this order when the game returns to the login. */
const GAME_LAYERS = [
  UILayerType.View,
  UILayerType.FullScreen,
  UILayerType.Menu,
  UILayerType.Guide,
  UILayerType.Story,
  UILayerType.Tooltip,
  UILayerType.Post,
  UILayerType.Loading,
  UILayerType.GM,
];

/** The running game: the server's clock, pings, the change of day, and the restart that leads back to the login. */
export class GameMgr extends Listener {
  static get Ins(): GameMgr {
    return single(GameMgr);
  }

  static getInstance(): GameMgr {
    return GameMgr.Ins;
  }

  /**
   * Callbacks that features add to a restart: before the views close, and after the modules have left the game.
   */
  readonly beforeRestart: (() => void)[] = [];
  readonly afterExit: (() => void)[] = [];
  /** The player's state, which is sent with each ping. Set by the community feature. */
  liveState: () => number = () => 0;
  /** Refreshes the stores after a reconnect. Set by the connection's feature. */
  refreshStores: () => void = () => {};
  /** Starts the login. Set by `Main`. */
  startLogin: () => void = () => {};

  /** Listens while the game runs. */
  private readonly hearing = new Hearing(this);
  /** Run while the client is connected to the game server. */
  private readonly timers = new Timers(this);
  /** Number of successive pings without an answer. */
  private missedPings = 0;
  private _inGame = false;
  private lastDay = '';

  get timeDvalue(): number {
    return ServerClock.Ins.timeDvalue;
  }

  get timeZoneOffset(): number {
    return ServerClock.Ins.timeZoneOffset;
  }

  get inGame(): boolean {
    return this._inGame;
  }

  /** Whole seconds of the server clock; false gives the shifted clock. */
  serverTime(utc = true): number {
    return ServerClock.Ins.serverTime(utc);
  }

  changeLocalTime(time: number): number {
    return ServerClock.Ins.changeLocalTime(time);
  }

  /** Seconds since the game login. */
  getOnLineTime(): number {
    const reply = Account.Ins.loginGameR;
    return reply ? this.serverTime() - (reply.sysDt || 0) : 0;
  }

  updateTimeDValue(serverTime: number, zone?: string): void {
    ServerClock.Ins.sync(serverTime, zone);
    this.startPingSche();
    this.checkPassDay();
  }

  startPingSche(): void {
    if (this.timers.has(this.ping)) return;
    this.timers.every(PING_INTERVAL, this.ping);
    TimerManager.updateEntranceTimeList();
    this.timers.every(1, () => TimerManager.checkEntranceTime());
  }

  stopPingSche(): void {
    this.timers.end();
    this.missedPings = 0;
  }

  /** Updates today's entrances if a new day has begun, and sets the day of the user cache. */
  checkPassDay(): void {
    const date = new Date(this.serverTime() * 1000);
    const day = `${date.getFullYear()}${twoDigits(date.getMonth() + 1)}${twoDigits(date.getDate())}`;
    if (day !== this.lastDay) {
      this.log('触发跨天检查');
      this.lastDay = day;
      TimerManager.updateEntranceTimeList();
      TimerManager.checkEntranceTime();
    }
    UserCacheMgr.Ins.setDateStr(day);
  }

  /** Marks the game as running, and listens for lost connections and load errors. */
  gameStrat(): void {
    this._inGame = true;
    this.hearing.hear(Account.Ins, AgentEventType.LoginGameSuccess, this.onReconnected);
    this.hearing.hear(Account.Ins, AgentEventType.LoginGameError, this.onConnectionLost);
    this.hearing.hear(UIMgr.Ins, UIEventType.OpenFailed, this.onViewFailed);
    this.hearing.hear(ResourceManager.sInstance, ResourceEventType.ResLoadError, this.onLoadError);
  }

  exitGame(): void {
    this._inGame = false;
    this.hearing.end();
  }

  /** A new game day has begun on the server: every module refreshes its data. */
  onNewDay(): void {
    if (!this._inGame) return;
    // If the client's clock is still a moment behind, screens would show yesterday's weekday until tomorrow.
    const left = TimerManager.untilMidnight();
    if (left <= MAX_CLOCK_LAG) {
      TimeMgr.Ins.callLater(left, this.onNewDay, this);
      return;
    }
    this.checkPassDay();
    ModuleMgr.Ins.updateData();
  }

  /** Returns the whole client to the logged-out state and starts the login again. */
  restart(): void {
    for (const step of this.beforeRestart) step();
    UIMgr.Ins.beforeRestart();
    this._inGame = false;
    this.stopPingSche();
    SocketMgr.Ins.close();
    for (const layer of GAME_LAYERS) UIMgr.Ins.closeByLayerType(layer, true, false);
    // `closeByLayerType` leaves the main view open.
    UIMgr.Ins.close('MainView', false);
    UIMgr.Ins.clearInstanceCacheStore();
    ModuleMgr.Ins.exitGame();
    this.exitGame();
    UserCacheMgr.Ins.logout();
    SDKMgr.Ins.sdk.loginOut();
    SDKMgr.Ins.clear();
    Account.Ins.clear();
    for (const step of this.afterExit) step();
    this.startLogin();
  }

  private ping(): void {
    const sentAt = TimeMgr.Ins.timestamp;
    const waiter = new RequestWaiter<PingR_LoginGame_S2C>(
      ({ sysDt }) => {
        this.missedPings = 0;
        // A reply without a time would set the clock to 1970.
        if (sysDt > 0) this.updateTimeDValue(sysDt);
      },
      ({ reason }) => {
        if (reason === 'timeout') this.onPingMissed(sentAt);
      },
    );
    LoginGameProxy.Ins.PingRequest({ liveState: this.liveState() }, [waiter]);
  }

  private onPingMissed(sentAt: number): void {
    if (!this.timers.has(this.ping)) return;
    // Something else has arrived since, so the connection is slow but not lost.
    if (SocketMgr.Ins.heardAt >= sentAt) this.missedPings = 0;
    else if (++this.missedPings < MAX_MISSED_PINGS) {
      // Sent at once, as the player's actions are lost until a dead connection is noticed.
      this.ping();
    } else {
      this.missedPings = 0;
      SocketMgr.Ins.giveUp(`${MAX_MISSED_PINGS} pings without an answer`);
    }
  }

  private onReconnected(): void {
    this.startPingSche();
    // The reconnect view refreshes the stores itself. The server may have been away for a new release.
    if (UIMgr.Ins.isOpen('NetRecontentView')) void releases.follow();
    else this.refreshStores();
  }

  private onConnectionLost(): void {
    this.stopPingSche();
    if (this._inGame) UIMgr.Ins.open('NetRecontentView', UILayerType.Post);
  }

  /** Without its view, the game would stay offline. */
  private onViewFailed(name: string): void {
    if (name !== 'NetRecontentView') return;
    TimeMgr.Ins.callLater(REOPEN_DELAY, () => {
      if (!SocketMgr.Ins.isConnecting()) this.onConnectionLost();
      // The connection has returned while the view was loading, so nothing else loads the data anew.
      else if (this._inGame && !SocketMgr.Ins.isEntering) this.refreshStores();
    });
  }

  private onLoadError(title: string, detail: string): void {
    SDKMgr.Ins.customReportError(title, detail);
  }
}
