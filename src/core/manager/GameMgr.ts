import { above } from '#core/above';
import { AgentEventType } from '#core/agent/AgentEventType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { TimerManager } from '#core/utils/time/TimerManager';
import { ResourceEventType } from '#extension/resources/ResourceEventType';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { PingR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { Listener } from '#runtime/Listener';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';

const PING_EVERY = 15;
/** After so many pings without an answer the line counts as lost, even if it looks open. */
const MOST_MISSED = 3;
/** Seconds that our clock may be behind the server's. */
const MOST_BEHIND = 2;
/** Closed in this order when the game returns to the login. */
const LAYERS_OF_THE_GAME = [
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

/** The running game: the server's clock and its ping, the change of day, and the way back to the login. */
export class GameMgr extends Listener {
  static get Ins(): GameMgr {
    return single(GameMgr);
  }

  static getInstance(): GameMgr {
    return GameMgr.Ins;
  }

  /**
   * Steps of a restart that features add: before the views close, and after the modules have left the game.
   */
  readonly beforeRestart: (() => void)[] = [];
  readonly afterExit: (() => void)[] = [];
  /** Handed in: what the ping tells of the player. */
  liveState: () => number = () => 0;

  private pingSche = 0;
  private pingTimeOutSche = 0;
  /** Pings without an answer, one after the other. */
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
    const reply = above.client().loginGameR;
    return reply ? this.serverTime() - (reply.sysDt || 0) : 0;
  }

  updateTimeDValue(serverTime: number, zone?: string): void {
    ServerClock.Ins.sync(serverTime, zone);
    if (!this.pingSche) this.startPingSche();
    this.checkPassDay();
  }

  startPingSche(): void {
    if (!this.pingSche) this.pingSche = TimeMgr.Ins.callInterval(PING_EVERY, this.ping, this);
    if (this.pingTimeOutSche) return;
    TimerManager.updateEntranceTimeList();
    this.pingTimeOutSche = TimeMgr.Ins.callInterval(1, () => TimerManager.checkEntranceTime());
  }

  stopPingSche(): void {
    TimeMgr.Ins.remove(this.pingSche);
    TimeMgr.Ins.remove(this.pingTimeOutSche);
    this.pingSche = 0;
    this.pingTimeOutSche = 0;
    this.missedPings = 0;
  }

  /** Notices a new calendar day, and names the day for the user cache. */
  checkPassDay(): void {
    const date = new Date(this.serverTime() * 1000);
    const two = (value: number) => String(value).padStart(2, '0');
    const day = `${date.getFullYear()}${two(date.getMonth() + 1)}${two(date.getDate())}`;
    if (day !== this.lastDay) {
      this.log('触发跨天检查');
      this.lastDay = day;
      TimerManager.updateEntranceTimeList();
      TimerManager.checkEntranceTime();
    }
    UserCacheMgr.Ins.setDateStr(day);
  }

  /** The game has begun. */
  gameStrat(): void {
    this._inGame = true;
    above.client().addListener(AgentEventType.LoginGameSuccess, this.onLineBack, this);
    above.client().addListener(AgentEventType.LoginGameError, this.onLineLost, this);
    ResourceManager.sInstance.addListener(ResourceEventType.ResLoadError, this.onLoadError, this);
  }

  exitGame(): void {
    this._inGame = false;
    above.client().removeListener(AgentEventType.LoginGameSuccess, this.onLineBack, this);
    above.client().removeListener(AgentEventType.LoginGameError, this.onLineLost, this);
    ResourceManager.sInstance.removeListener(ResourceEventType.ResLoadError, this.onLoadError, this);
  }

  /** A new game day has begun on the server: every module refreshes its data. */
  onNewDay(): void {
    if (!this._inGame) return;
    // Our own clock may still be a moment behind, and screens would show yesterday's weekday until tomorrow.
    const left = TimerManager.getLeftTime([24, 0, 0]);
    if (left <= MOST_BEHIND) {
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
    for (const layer of LAYERS_OF_THE_GAME) UIMgr.Ins.closeByLayerType(layer, true, false);
    // Bulk closing leaves it open.
    UIMgr.Ins.close('MainView', false);
    UIMgr.Ins.clearInstanceCacheStore();
    ModuleMgr.Ins.exitGame();
    this.exitGame();
    UserCacheMgr.Ins.logout();
    SDKMgr.Ins.sdk.loginOut();
    SDKMgr.Ins.clear();
    above.client().clear();
    for (const step of this.afterExit) step();
    above.login.start();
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
    if (!this.pingSche) return;
    // A slow line that still brings something is no lost one.
    if (SocketMgr.Ins.heardAt >= sentAt) this.missedPings = 0;
    else if (++this.missedPings < MOST_MISSED) {
      // At once: as long as nobody knows, whatever the player does is lost.
      this.ping();
    } else {
      this.missedPings = 0;
      SocketMgr.Ins.giveUp(`${MOST_MISSED} pings without an answer`);
    }
  }

  private onLineBack(): void {
    this.startPingSche();
    // The view that brings the line back asks for all that was missed by itself.
    if (!UIMgr.Ins.isOpen('NetRecontentView')) above.refreshStores();
  }

  private onLineLost(): void {
    this.stopPingSche();
    if (this._inGame) UIMgr.Ins.open('NetRecontentView', UILayerType.Post);
  }

  private onLoadError(_sender: ResourceManager, [title, detail]: [string, string]): void {
    SDKMgr.Ins.customReportError(title, detail ?? '');
  }
}
