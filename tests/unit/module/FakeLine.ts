import { vi } from 'vitest';
import { failAll } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';

/** The connection as the stores know it: what they ask, and what the server tells them. */
export class FakeLine {
  /** Name of the request, its values, and what came along for the reply. */
  readonly sent: [name: string, message: unknown, args: unknown[]][] = [];

  constructor() {
    vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((module, cmd, message, args = []) => {
      this.sent.push([Protocol.find(module, cmd)?.name ?? '', message, args]);
    });
  }

  /** Ends what has had no answer, so that it doesn't hold up the next test. */
  close(): void {
    for (const [, , args] of this.sent) failAll(args, { reason: 'closed' });
  }

  /** `receive(new GetPlayerItemR_Bag_S2C(), { items: … })`, with what came along with the request. */
  receive<M extends object>(message: M, values: object = {}, args: unknown[] = []): void {
    const { module, cmd } = Protocol.infoOf(message);
    const info = SocketMgr.Ins.getProtoInfo(module, cmd);
    if (!info?.response) throw new Error(`Nobody hears ${message.constructor.name}`);
    info.response(Object.assign(message, values) as never, args);
  }
}
