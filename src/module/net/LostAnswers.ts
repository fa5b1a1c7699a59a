import { AgentMgr } from '#core/agent/AgentMgr';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { NetRecontentView } from './views';

/** A question is asked so often again. */
const REPEATS = 5;
/** Other answers get so many seconds to come, before the line that they are on goes. */
const GRACE = 1;
const LOOK_EVERY = 0.1;
/** So long nobody sees that there is a new line. */
const UNSEEN = 10;
/** Seconds between two fresh lines: more each time, until no answer has been lost for a while. */
const SHORTEST_PAUSE = 10;
const LONGEST_PAUSE = 40;
const CALM = 120;

/**
 * After a lost answer nobody knows what the server has paid and charged. So the client comes in anew over a fresh line,
 * on which nothing old can follow, and is told all of it again. The player goes on meanwhile.
 */
@MVCRegister
export class LostAnswers extends BaseModule {
  static get Ins(): LostAnswers {
    return single(LostAnswers);
  }

  private timer = 0;
  private renewedAt = 0;
  private pause = 0;
  private waiting: ((isInGame: boolean) => void)[] = [];
  /** By the arguments of the request, which stay the same. */
  private readonly repeats = new WeakMap<object, number>();

  /** Whether the stores may hold something else than the server. */
  get isInDoubt(): boolean {
    return this.timer > 0;
  }

  override onEnterGame(): void {
    SocketMgr.Ins.onLost = (request) => this.take(request);
  }

  override onExitGame(): void {
    SocketMgr.Ins.onLost = () => {};
    this.settle();
    this.pause = 0;
    this.tell(false);
  }

  /** Calls `tell` once, when all stores hold again what the server does, or when the player leaves the game. */
  whenTold(tell: (isInGame: boolean) => void): void {
    this.waiting.push(tell);
  }

  /** The stores have been told anew. */
  tell(isInGame = true): void {
    const { waiting } = this;
    this.waiting = [];
    for (const tell of waiting) tell(isInGame);
  }

  /** The server is telling everything anew. */
  settle(): void {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
  }

  /** One fresh line makes up for all that has been lost until then. */
  doubt(): void {
    if (this.timer) return;
    const calm = TimeMgr.Ins.timestamp - this.renewedAt;
    if (calm > CALM) this.pause = 0;
    this.timer = TimeMgr.Ins.callLater(Math.max(0, this.pause - calm), () => this.renew(GRACE));
  }

  private take(request: SentRequest): void {
    if (SocketMgr.Ins.isQuestion(request.module, request.cmd)) this.askAgain(request);
    else this.doubt();
  }

  private askAgain({ module, cmd, c2s, args }: SentRequest): void {
    // Whoever waits for the end of a question decides by himself.
    if (args.some((arg) => arg instanceof RequestWaiter)) return;
    const repeats = this.repeats.get(args) ?? 0;
    if (repeats >= REPEATS) return;
    this.repeats.set(args, repeats + 1);
    SocketMgr.Ins.send(module, cmd, c2s, args);
  }

  private renew(grace: number): void {
    this.timer = 0;
    const socket = SocketMgr.Ins;
    // Whoever brings a broken line back asks for everything, too.
    if (!socket.isConnecting() || socket.isEntering || UIMgr.Ins.isOpen(NetRecontentView)) return;
    if (socket.blockConnect || (socket.pendingCount && grace > 0)) {
      this.timer = TimeMgr.Ins.callLater(LOOK_EVERY, () => this.renew(grace - LOOK_EVERY));
      return;
    }
    this.renewedAt = TimeMgr.Ins.timestamp;
    this.pause = Math.min(Math.max(2 * this.pause, SHORTEST_PAUSE), LONGEST_PAUSE);
    AgentMgr.Ins.connectGameServer();
    // One that takes so long is no secret any more.
    this.timer = TimeMgr.Ins.callLater(UNSEEN, () => {
      this.timer = 0;
      if (socket.isEntering) UIMgr.Ins.open(NetRecontentView, UILayerType.Post);
    });
  }
}
