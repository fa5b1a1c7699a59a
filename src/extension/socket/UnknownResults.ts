import { currentTouch } from '#engine/input/TouchDispatcher';
import { TimeMgr } from '#runtime/TimeMgr';
import type { SentRequest } from './PendingRequests';
import type { ProtoRegistry } from './ProtoRegistry';
import { failAll, type RequestWaiter } from './RequestWaiter';

/**
 * When an answer is lost, it is unknown whether the server has carried out the request. The screens still show the old
 * amounts, so the player would ask, and pay, for the same thing again. Until all data has been loaded anew, requests of
 * the same protocol module therefore fail without being sent. Taps must wait a moment longer, in which the player sees what
 * has changed, such as a higher price.
 */
export class UnknownResults {
  /** Injected: tells the player why nothing happens. `isOffline`: the connection is lost. */
  onBlocked: (isOffline?: boolean) => void = () => {};
  /** Requests whose results are unknown. */
  private lost: readonly SentRequest[] = [];
  /** Requests whose results were loaded a moment ago. Only taps must wait. */
  private justLoaded: readonly SentRequest[] = [];

  constructor(private readonly registry: ProtoRegistry) {}

  /** Whether the requests of a protocol module must wait. If so, the player is told. */
  blocks(module: number): boolean {
    return this.isBlockedBy((request) => request.module === module);
  }

  /** Whether a repeat of the request with this waiter must wait. If so, the player is told. */
  blocksAfter(waiter: RequestWaiter): boolean {
    return this.isBlockedBy(({ args }) => args.includes(waiter));
  }

  /**
   * Tells a player whose tap does nothing, since the answer to the last one is still to come or the connection is lost.
   * Does nothing for code that runs without a tap.
   */
  tellTapper(isOffline = false): void {
    if (currentTouch()) this.onBlocked(isOffline);
  }

  /** To be called for each request whose answer is lost, before its sender is told. */
  add(request: SentRequest): void {
    if (!this.registry.isRepeatable(request.module, request.cmd)) this.lost = [...this.lost, request];
  }

  /** Fails a request that must wait. Returns whether it was one. */
  refuse({ module, cmd, args }: SentRequest): boolean {
    if (this.registry.isRepeatable(module, cmd) || !this.blocks(module)) return false;
    failAll(args, { reason: 'unsent' });
    return true;
  }

  /** To be called when all data has been loaded anew. Taps must wait for `lookTime` seconds more. */
  clear(lookTime = 0): void {
    this.justLoaded = lookTime ? this.lost : [];
    this.lost = [];
    if (lookTime) TimeMgr.callLater(lookTime, () => (this.justLoaded = []));
  }

  private isBlockedBy(isCause: (request: SentRequest) => boolean): boolean {
    const isBlocked =
      this.lost.some(isCause) || (this.justLoaded.some(isCause) && currentTouch() !== undefined);
    if (isBlocked) this.onBlocked();
    return isBlocked;
  }
}
