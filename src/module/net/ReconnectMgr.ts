import type { SentRequest } from '#extension/socket/PendingRequests';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Game } from '#Game';
import { CommonModule } from '#module/common/CommonModule';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { Listener } from '#runtime/Listener';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { single } from '#runtime/single';
import { Timers } from '#runtime/Timers';
import { LostAnswers } from './LostAnswers';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

const COMMON_INFO_TAG = 'GetLoginGameCommonInfoReconnect';
/** Number of repeats that follow at once after a timeout. */
const RESENDS = 3;
/** Seconds from the timeout of the last of them until one final repeat. */
const FINAL_DELAY = 2;

/** Reloads the data of all stores, as after a reconnect. */
export class ReconnectMgr extends Listener {
  static get Ins(): ReconnectMgr {
    return single(ReconnectMgr);
  }

  private readonly timers = new Timers(this);
  /** Requests with which the stores have loaded their data, by module, command and message. */
  private readonly requests = new Map<string, SentRequest>();
  /** Questions of screens whose replies were lost with the connection; of equal ones the last. */
  private readonly unanswered = new Map<string, SentRequest>();
  private waiter: RequestWaiter<CommonInfo> | undefined;

  /** Calls back once with the result, unless the connection breaks again or `stop` is called. */
  refresh(onDone: () => void, onFailed: () => void): void {
    this.stop();
    LostAnswers.Ins.cancelReconnect();
    ModuleMgr.Ins.updateData();
    this.repeatRequests();
    this.ask(RESENDS, onDone, onFailed);
  }

  stop(): void {
    this.timers.end();
    this.waiter = undefined;
  }

  /** To be called when all stores have entered the game, before any reply has come. */
  noteQuestions(): void {
    const socket = SocketMgr.Ins;
    this.requests.clear();
    this.unanswered.clear();
    for (const request of socket.pending) this.record(request);
    socket.onSent.add(this.recordLoad);
    socket.onCut = (request) => {
      // The sender of a request with a waiter decides by itself what to do after a failure.
      const isWaiting = request.args.some((arg) => arg instanceof RequestWaiter);
      if (!isWaiting && socket.isQuestion(request.module, request.cmd)) {
        this.unanswered.set(keyOf(request), request);
      }
    };
  }

  /** Requests without a message load the player's own data. */
  private readonly recordLoad = (request: SentRequest) => {
    if (!request.c2s) this.record(request);
  };

  private record(request: SentRequest): void {
    const { module, cmd, c2s, args } = request;
    if (module === LoginGameProxy.Ins.module || !SocketMgr.Ins.isQuestion(module, cmd)) return;
    // Callbacks and waiters are meant for this reply only, not for those of repeats.
    const repeatable = args.map((arg) => (isCallback(arg) ? undefined : arg));
    this.requests.set(keyOf(request), { module, cmd, c2s, args: repeatable });
  }

  /**
   * Sends the unanswered and the recorded requests again, except those that their stores have just repeated by
   * themselves.
   */
  private repeatRequests(): void {
    const pending = new Set(SocketMgr.Ins.pending.map(keyOf));
    const requests = [...this.unanswered.values(), ...this.requests.values()];
    this.unanswered.clear();
    for (const request of requests) {
      const { module, cmd, c2s, args } = request;
      // A callback waits for the reply to its own request.
      if (pending.has(keyOf(request)) && !args.some(isCallback)) continue;
      pending.add(keyOf(request));
      SocketMgr.Ins.send(module, cmd, c2s, [...args]);
    }
  }

  private ask(resends: number, onDone: () => void, onFailed: () => void): void {
    const waiter = new RequestWaiter<CommonInfo>(
      (info) => {
        if (waiter !== this.waiter) return;
        this.stop();
        this.take(info);
        onDone();
      },
      ({ reason }) => {
        if (waiter !== this.waiter) return;
        this.waiter = undefined;
        // The next reconnect calls `refresh` again.
        if (reason === 'closed') return;
        const again = () => this.ask(resends - 1, onDone, onFailed);
        if (reason !== 'timeout' || resends < 0) onFailed();
        else if (resends > 0) again();
        else this.timers.after(FINAL_DELAY, again);
      },
    );
    this.waiter = waiter;
    LoginGameProxy.Ins.GetLoginGameCommonInfoRequest([waiter, COMMON_INFO_TAG]);
  }

  /** Passes the player's data to the stores, as at the login. */
  private take(info: CommonInfo): void {
    Game.Ins.takePlayer(info);
    CommonModule.Ins.updateModuleData(info);
    if (!LostAnswers.Ins.isReconnectDue) LostAnswers.Ins.onReloaded();
  }
}

const keyOf = ({ module, cmd, c2s }: SentRequest) => `${module} ${cmd} ${JSON.stringify(c2s)}`;
const isCallback = (arg: unknown) => typeof arg === 'function' || arg instanceof RequestWaiter;
