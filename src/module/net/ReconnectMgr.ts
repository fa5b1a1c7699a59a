import { above } from '#core/above';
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
import { TimeMgr } from '#runtime/TimeMgr';
import { LostAnswers } from './LostAnswers';

type CommonInfo = GetLoginGameCommonInfoR_LoginGame_S2C;

const TAG = 'GetLoginGameCommonInfoReconnect';
const RESENDS = 3;
/** After the last resend the server gets this long before it is asked once more. */
const LAST_AFTER = 2;

/** Brings the stores up to date after the line was lost. */
export class ReconnectMgr extends Listener {
  static get Ins(): ReconnectMgr {
    return single(ReconnectMgr);
  }

  private timer = 0;
  /** What the player's stocks have come from, by name and message. */
  private readonly questions = new Map<string, SentRequest>();
  private waiter: RequestWaiter<CommonInfo> | undefined;

  /** Calls back once, unless the line goes again or `stop` is called. */
  refresh(onDone: () => void, onFailed: () => void): void {
    this.stop();
    LostAnswers.Ins.settle();
    ModuleMgr.Ins.updateData();
    this.askAnew();
    this.ask(RESENDS, onDone, onFailed);
  }

  stop(): void {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
    this.waiter = undefined;
  }

  /** To be called when all stores have entered the game, before any answer has come. */
  noteQuestions(): void {
    const socket = SocketMgr.Ins;
    this.questions.clear();
    for (const request of socket.pending) this.note(request);
    // Later ones matter when they name nothing: then they are about the player himself.
    socket.onSent = (request) => {
      if (!request.c2s) this.note(request);
    };
  }

  private note(request: SentRequest): void {
    const { module, cmd, c2s, args } = request;
    if (module === LoginGameProxy.Ins.module || !SocketMgr.Ins.isQuestion(module, cmd)) return;
    // Whoever waits for the answer hears it now, and not again.
    const left = args.map((arg) => (isEar(arg) ? undefined : arg));
    this.questions.set(nameOf(request), { module, cmd, c2s, args: left });
  }

  /** No store has to think of that by itself. Those that do are not asked for twice. */
  private askAnew(): void {
    const asked = new Set(SocketMgr.Ins.pending.map(nameOf));
    for (const [name, { module, cmd, c2s, args }] of [...this.questions])
      if (!asked.has(name)) SocketMgr.Ins.send(module, cmd, c2s, [...args]);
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
        // Whoever brings the line back asks again.
        if (reason === 'closed') return;
        const again = () => this.ask(resends - 1, onDone, onFailed);
        if (reason !== 'timeout' || resends < 0) onFailed();
        else if (resends > 0) again();
        else this.timer = TimeMgr.Ins.callLater(LAST_AFTER, again);
      },
    );
    this.waiter = waiter;
    LoginGameProxy.Ins.GetLoginGameCommonInfoRequest([waiter, TAG]);
  }

  /** The same as at the login. */
  private take(info: CommonInfo): void {
    Game.Ins.takePlayer(info);
    CommonModule.Ins.updateModuleData(info);
    LostAnswers.Ins.tell();
  }
}

const nameOf = ({ module, cmd, c2s }: SentRequest) => `${module} ${cmd} ${JSON.stringify(c2s)}`;
const isEar = (arg: unknown) => typeof arg === 'function' || arg instanceof RequestWaiter;

// The line is there, so the player goes on, even if it has to be tried again.
above.refreshStores = () =>
  ReconnectMgr.Ins.refresh(
    () => {},
    () => LostAnswers.Ins.doubt(),
  );
