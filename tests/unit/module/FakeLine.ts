import { vi } from 'vitest';
import type { SentRequest } from '#extension/socket/PendingRequests';
import { failAll } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';

/** Stands in for the server connection: records the stores' requests, and hands them messages as if from the server. */
export class FakeLine {
  /** Requests in order. `args` are the values that the sender wants back with the reply, its waiters among them. */
  readonly sent: [name: string, message: unknown, args: unknown[]][] = [];

  private readonly all: SentRequest[] = [];

  constructor() {
    SocketMgr.Ins.unknownResults.clear();
    vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((module, cmd, message, args = []) => {
      const request = { module, cmd, c2s: message, args };
      if (SocketMgr.Ins.unknownResults.refuse(request)) return;
      this.all.push(request);
      for (const call of SocketMgr.Ins.onSent) call(request);
      this.sent.push([Protocol.find(module, cmd)?.name ?? '', message, args]);
    });
  }

  /** The requests with this name. */
  requests(name: string): FakeLine['sent'] {
    return this.sent.filter(([request]) => request === name);
  }

  /** Fails the unanswered requests, so that their waiters don't block the next test. */
  close(): void {
    for (const request of this.all) SocketMgr.Ins.unknownResults.add(request);
    for (const { args } of this.all) failAll(args, { reason: 'closed' });
  }

  /** Delivers a message, as in `receive(new GetPlayerItemR_Bag_S2C(), { items: … })`. `args` come from its request. */
  receive<M extends object>(message: M, values: object = {}, args: unknown[] = []): void {
    const { module, cmd } = Protocol.infoOf(message);
    const info = SocketMgr.Ins.getProtoInfo(module, cmd);
    if (!info?.response) throw new Error(`No handler for ${message.constructor.name}`);
    info.response(Object.assign(message, values) as never, args);
  }
}
