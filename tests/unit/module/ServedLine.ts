import { vi } from 'vitest';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';
import { clock } from '#runtime/Clock';
import type { ModuleHandlers } from '#server/game/handlers';
import type { TestPlayer } from '../server/testWorld';

/** A request's fate: lost on its way, carried out but with the reply lost, or refused by the server. */
type Fate = 'unheard' | 'unanswered' | 'refused';

/** Connects the client's stores to handlers of the stand-in server. Replies arrive asynchronously. */
export class ServedLine {
  /** Names of the requests in order. */
  readonly sent: string[] = [];
  /** Names of those that change something. */
  readonly orders: string[] = [];
  /** Fate of the next request with this name; later ones succeed. */
  readonly fates = new Map<string, Fate>();
  /** Whether an answer was lost. Set it to false when the client has loaded all data anew. */
  hasLostAnswer = false;
  /** Whether the request that is served was sent before the answer to another one that changes the same things. */
  isHasty = false;
  /** Seconds until a reply arrives. */
  delay = 0;
  /** Requests that wait for their replies. */
  private readonly pending = new Set<SentRequest>();
  /** Settles when the latest request is answered. The server answers one after another. */
  private latest: Promise<void> = Promise.resolve();

  constructor(
    private readonly testPlayer: TestPlayer,
    private readonly modules: readonly ModuleHandlers[],
  ) {
    SocketMgr.Ins.unknownResults.clear();
    vi.spyOn(SocketMgr.Ins, 'pending', 'get').mockImplementation(() => [...this.pending]);
    vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((module, cmd, message, args = []) => {
      const request = { module, cmd, c2s: message, args };
      const socket = SocketMgr.Ins;
      if (socket.unknownResults.refuse(request)) return;
      if (socket['isTwin'](module, cmd, message, socket.getProtoInfo(module, cmd)?.once ?? false)) {
        socket.unknownResults.tellTapper();
        return failAll(args, { reason: 'unsent' });
      }
      const isHasty = [...this.pending].some(
        (other) => other.module === module && !socket.isQuestion(module, other.cmd),
      );
      for (const call of SocketMgr.Ins.onSent) call(request);
      const name = Protocol.find(module, cmd)?.name ?? '';
      this.sent.push(name);
      if (!socket.isQuestion(module, cmd)) this.orders.push(name);
      this.pending.add(request);
      this.latest = this.latest.then(() => this.serve(request, name, isHasty));
    });
  }

  /** Whether a request waits for its answer. */
  get isWaiting(): boolean {
    return this.pending.size > 0;
  }

  private async serve(request: SentRequest, name: string, isHasty: boolean): Promise<void> {
    this.isHasty = isHasty;
    const { module, c2s = {}, args } = request;
    const fate = this.fates.get(name);
    this.fates.delete(name);
    const handlers = this.modules.find(({ file }) => Protocol.of(file).id === module);
    if (!handlers || fate === 'unheard') return this.lose(request);
    let reply: { err?: number };
    try {
      if (fate === 'refused') throw Object.assign(new Error(), { code: 1 });
      reply = (await this.testPlayer.ask(handlers as never, name as never, c2s as never)) as object;
    } catch (error) {
      const { code } = error as { code?: number };
      if (!code) throw error;
      reply = { err: code };
    }
    // Messages arrive in the order in which they were sent: pushes sent during the delay come after the reply.
    const pushes = this.testPlayer.pushes.splice(0);
    if (this.delay) await new Promise<void>((resolve) => clock.after(this.delay, resolve));
    if (fate === 'unanswered') return this.lose(request);
    this.pending.delete(request);
    hear(pushes);
    const answer = Protocol.of(handlers.file).messages.find((other) => other.name === `${name}R`);
    const info = answer && SocketMgr.Ins.getProtoInfo(module, answer.cmd);
    if (!reply.err || info?.receiveErr) info?.response?.(reply as never, args);
    if (reply.err) failAll(args, { reason: 'refused', err: reply.err });
    else tellWaiters(args, (waiter) => waiter.reply(reply));
  }

  private lose(request: SentRequest): void {
    this.hasLostAnswer = true;
    this.pending.delete(request);
    this.testPlayer.pushes.length = 0;
    SocketMgr.Ins.unknownResults.add(request);
    failAll(request.args, { reason: 'timeout' });
  }

  /** Passes on what the server has sent by itself. Messages sent while a reply is delayed wait for it. */
  hearPushes(): void {
    if (!this.pending.size) hear(this.testPlayer.pushes.splice(0));
  }
}

function hear(pushes: readonly object[]): void {
  for (const push of pushes) {
    const { module, cmd } = Protocol.infoOf(push);
    SocketMgr.Ins.getProtoInfo(module, cmd)?.response?.(push as never, []);
  }
}
