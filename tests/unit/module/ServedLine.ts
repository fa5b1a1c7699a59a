import { vi } from 'vitest';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';
import type { ModuleHandlers } from '#server/game/handlers';
import type { TestPlayer } from '../server/testWorld';

/** A request's fate: lost on its way, carried out but with the reply lost, or refused by the server. */
type Fate = 'unheard' | 'unanswered' | 'refused';

/** Connects the client's stores to handlers of the stand-in server. Replies arrive asynchronously. */
export class ServedLine {
  /** Names of the requests in order. */
  readonly sent: string[] = [];
  /** Fate of the next request with this name; later ones succeed. */
  readonly fates = new Map<string, Fate>();

  constructor(
    private readonly testPlayer: TestPlayer,
    private readonly modules: readonly ModuleHandlers[],
  ) {
    SocketMgr.Ins.unknownResults.clear();
    vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((module, cmd, message, args = []) => {
      const request = { module, cmd, c2s: message, args };
      if (SocketMgr.Ins.unknownResults.refuse(request)) return;
      for (const call of SocketMgr.Ins.onSent) call(request);
      void this.serve(module, cmd, message, args);
    });
  }

  private async serve(module: number, cmd: number, message = {}, args: unknown[] = []): Promise<void> {
    const name = Protocol.find(module, cmd)?.name ?? '';
    this.sent.push(name);
    const fate = this.fates.get(name);
    this.fates.delete(name);
    const handlers = this.modules.find(({ file }) => Protocol.of(file).id === module);
    if (!handlers || fate === 'unheard') return this.lose({ module, cmd, c2s: message, args });
    let reply: { err?: number };
    try {
      if (fate === 'refused') throw Object.assign(new Error(), { code: 1 });
      reply = (await this.testPlayer.ask(handlers as never, name as never, message as never)) as object;
    } catch (error) {
      const { code } = error as { code?: number };
      if (!code) throw error;
      reply = { err: code };
    }
    if (fate === 'unanswered') return this.lose({ module, cmd, c2s: message, args });
    for (const push of this.testPlayer.pushes.splice(0)) this.hear(push);
    const answer = Protocol.of(handlers.file).messages.find((other) => other.name === `${name}R`);
    const info = answer && SocketMgr.Ins.getProtoInfo(module, answer.cmd);
    if (!reply.err || info?.receiveErr) info?.response?.(reply as never, args);
    if (reply.err) failAll(args, { reason: 'refused', err: reply.err });
    else tellWaiters(args, (waiter) => waiter.reply(reply));
  }

  private async lose(request: SentRequest): Promise<void> {
    await undefined;
    this.testPlayer.pushes.length = 0;
    SocketMgr.Ins.unknownResults.add(request);
    failAll(request.args, { reason: 'timeout' });
  }

  private hear(push: object): void {
    const { module, cmd } = Protocol.infoOf(push);
    SocketMgr.Ins.getProtoInfo(module, cmd)?.response?.(push as never, []);
  }
}
