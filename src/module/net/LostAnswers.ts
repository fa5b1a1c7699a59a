import { AgentMgr } from '#core/agent/AgentMgr';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { fetchView } from '#framework/view/fetchView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardView, CommonTipsDialog } from '#module/common/views';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { single, whenMade } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { NetRecontentView } from './views';

/** Maximum number of repeats of a request that only reads data. */
const MAX_REPEATS = 5;
/** Seconds for which a reconnect waits for the replies to pending requests. */
const REPLY_TIMEOUT = 1;
/** Seconds between checks for these replies. */
const CHECK_INTERVAL = 0.1;
/** Seconds until the player sees that the client is still reconnecting. */
const SHOW_DELAY = 10;
/** Minimum seconds between two reconnects. The pause doubles each time, up to `MAX_PAUSE`. */
const MIN_PAUSE = 10;
const MAX_PAUSE = 40;
/** Seconds without a reconnect after which the next one needs no pause. */
const PAUSE_RESET_TIME = 120;
/** Seconds for which the player sees the reloaded data before a tap can pay for the next step. */
const LOOK_TIME = 1;
/**
 * Seconds until the screen for rewards and the dialog for questions are loaded ahead: late enough for the first screens.
 * What a paid request has brought then shows even if the connection gets lost, and on a slow line no question opens after
 * the player has left the screen that asks it.
 */
const PREFETCH_DELAY = 10;

/**
 * After a lost reply, the client doesn't know what the server has granted and charged. It therefore reconnects, so that
 * no late reply can follow, and loads all data again. The player can go on meanwhile.
 */
@MVCRegister
export class LostAnswers extends BaseModule {
  static get Ins(): LostAnswers {
    return single(LostAnswers);
  }

  /** Whether the answer to a victory of the adventure was lost: the next reload may then bring its gold. */
  isVictoryLost = false;
  private timer = 0;
  private reconnectTime = 0;
  private pause = 0;
  private waiting: ((isInGame: boolean) => void)[] = [];
  /** Number of repeats of each request, by its argument list, which all repeats share. */
  private readonly repeats = new WeakMap<object, number>();

  /** Whether the stores may differ from the server's data, so that a reconnect is due. */
  get isReconnectDue(): boolean {
    return this.timer > 0;
  }

  /** The same, or the player waits for what a lost answer has brought. */
  get isInDoubt(): boolean {
    return this.isReconnectDue || this.waiting.length > 0;
  }

  /** Whether all stores will be reloaded soon, since an answer or the connection is lost. */
  get willReload(): boolean {
    return this.isInDoubt || !SocketMgr.Ins.isConnecting();
  }

  override onEnterGame(): void {
    SocketMgr.Ins.onLost = (request) => this.take(request);
    this.timers.after(PREFETCH_DELAY, () => {
      for (const view of [CommonRewardView, CommonTipsDialog]) void fetchView(view);
    });
  }

  override onExitGame(): void {
    SocketMgr.Ins.onLost = () => {};
    this.cancelReconnect();
    this.pause = 0;
    this.onReloaded(false);
  }

  /** Calls `then` once all stores have been reloaded, or `onLeft` if the player leaves the game before. */
  whenReloaded(then: () => void, onLeft = () => {}): void {
    this.waiting.push((isInGame) => (isInGame ? then() : onLeft()));
  }

  /** To be called when all stores have been reloaded. */
  onReloaded(isInGame = true): void {
    const { waiting } = this;
    this.waiting = [];
    SocketMgr.Ins.unknownResults.clear(isInGame ? LOOK_TIME : 0);
    for (const callback of waiting) callback(isInGame);
    this.isVictoryLost = false;
  }

  /** To be called when the server sends all data again: no reconnect is needed any more. */
  cancelReconnect(): void {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
  }

  /** Schedules a reconnect, unless there is one: it makes up for all replies that are lost until then. */
  scheduleReconnect(): void {
    if (this.timer) return;
    const elapsed = TimeMgr.Ins.timestamp - this.reconnectTime;
    if (elapsed > PAUSE_RESET_TIME) this.pause = 0;
    this.timer = TimeMgr.Ins.callLater(Math.max(0, this.pause - elapsed), () =>
      this.reconnect(REPLY_TIMEOUT),
    );
  }

  private take(request: SentRequest): void {
    if (SocketMgr.Ins.isQuestion(request.module, request.cmd)) this.repeat(request);
    else this.scheduleReconnect();
  }

  private repeat({ module, cmd, c2s, args }: SentRequest): void {
    // The sender of a request with a waiter decides by itself what to do after a failure.
    if (args.some((arg) => arg instanceof RequestWaiter)) return;
    const repeats = this.repeats.get(args) ?? 0;
    if (repeats >= MAX_REPEATS) return;
    this.repeats.set(args, repeats + 1);
    SocketMgr.Ins.send(module, cmd, c2s, args);
  }

  private reconnect(timeout: number): void {
    this.timer = 0;
    const socket = SocketMgr.Ins;
    // Any other reconnect or login reloads all data, too.
    if (!socket.isConnecting() || socket.isEntering) return;
    // While that view is open, data are loading. They were requested before the loss, so they don't make up for it.
    const isLoading = UIMgr.Ins.isOpen(NetRecontentView);
    if (isLoading || socket.blockConnect || (socket.pendingCount && timeout > 0)) {
      this.timer = TimeMgr.Ins.callLater(CHECK_INTERVAL, () => this.reconnect(timeout - CHECK_INTERVAL));
      return;
    }
    this.reconnectTime = TimeMgr.Ins.timestamp;
    this.pause = Math.min(Math.max(2 * this.pause, MIN_PAUSE), MAX_PAUSE);
    AgentMgr.Ins.connectGameServer();
    this.timer = TimeMgr.Ins.callLater(SHOW_DELAY, () => {
      this.timer = 0;
      if (socket.isEntering) UIMgr.Ins.open(NetRecontentView, UILayerType.Post);
    });
  }
}

whenMade(SocketMgr, () => {
  SocketMgr.Ins.unknownResults.onBlocked = (isOffline) =>
    PopMgr.Ins.show(isOffline ? i18n('断线重连中${0}', '…') : i18n('上一次的结果还在路上，请稍等'));
});
