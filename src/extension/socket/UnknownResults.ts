import { currentTouch } from '#engine/input/TouchDispatcher';
import { TimeMgr } from '#runtime/TimeMgr';
import type { SentRequest } from './PendingRequests';
import type { ProtoRegistry } from './ProtoRegistry';
import { failAll, type RequestWaiter, tellWaiters } from './RequestWaiter';

/**
 * When an answer is lost, it is unknown whether the server has carried out the request. The screens still show the old
 * amounts, so the player would ask, and pay, for the same thing again. Until all data has been loaded anew, requests of
 * the same protocol module therefore fail without being sent.
 */
export class UnknownResults {
  /** Injected: tells the player why nothing happens. `isOffline`: the connection is lost. */
  onBlocked: (isOffline?: boolean) => void = () => {};
  private readonly modules = new Set<number>();
  /** Modules whose data were loaded a moment ago. Only taps must wait. */
  private readonly justLoaded = new Set<number>();
  /** Waiters of the requests whose results are unknown. */
  private readonly waiters = new Set<RequestWaiter>();

  constructor(private readonly registry: ProtoRegistry) {}

  /** Whether the requests of a protocol module must wait. If so, the player is told. */
  blocks(module: number): boolean {
    const isBlocked =
      this.modules.has(module) || (this.justLoaded.has(module) && currentTouch() !== undefined);
    if (isBlocked) this.onBlocked();
    return isBlocked;
  }

  /** Whether the result of the request with this waiter is unknown. If so, the player is told. */
  blocksAfter(waiter: RequestWaiter): boolean {
    const isBlocked = this.waiters.has(waiter);
    if (isBlocked) this.onBlocked();
    return isBlocked;
  }

  /**
   * Tells a player whose tap does nothing, since the answer to the last one is still to come or the connection is lost.
   * Does nothing for code that runs without a tap.
   */
  tellTapper(isOffline = false): void {
    if (currentTouch()) this.onBlocked(isOffline);
  }

  /** To be called for each request whose answer is lost, before its sender is told. */
  add({ module, cmd, args }: SentRequest): void {
    if (this.registry.isRepeatable(module, cmd)) return;
    this.modules.add(module);
    tellWaiters(args, (waiter) => this.waiters.add(waiter));
  }

  /** Fails a request that must wait. Returns whether it was one. */
  refuse({ module, cmd, args }: SentRequest): boolean {
    if (this.registry.isRepeatable(module, cmd) || !this.blocks(module)) return false;
    failAll(args, { reason: 'unsent' });
    return true;
  }

  /**
   * To be called when all data has been loaded anew. Taps must wait for `lookTime` seconds more, in which the player sees
   * what has changed, such as a higher price.
   */
  clear(lookTime = 0): void {
    this.justLoaded.clear();
    if (lookTime) {
      for (const module of this.modules) this.justLoaded.add(module);
      TimeMgr.callLater(lookTime, () => this.justLoaded.clear());
    }
    this.modules.clear();
    this.waiters.clear();
  }
}
