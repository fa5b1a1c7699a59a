import { type RequestFailure, RequestWaiter } from './RequestWaiter';
import { SocketMgr } from './SocketMgr';

/** Called once when a request has ended, with the reason if it failed. The stores are up to date by then. */
export type Ending = (failure?: RequestFailure) => void;

/** What a request is for: a hero's uuid, the code of a gift. */
type Key = string | number;

/**
 * Allows one request per key at a time. Until it has ended, screens show the old amounts, so a second tap would spend
 * more than the player expects. Keep the gate beside the requests or in their store, not in a screen, so that a
 * reopened screen still knows of a pending request.
 */
export class RequestGate {
  private readonly asked = new Set<Key>();
  /** Taps that wait for the end of a request, by its key. */
  private readonly postponed = new Map<Key, () => void>();
  /** Taps that wait until no request is pending. */
  private readonly queue: (() => void)[] = [];

  /** `recover` is called for each failure, before `end`: the server may have carried out the request all the same. */
  constructor(private readonly recover?: (failure: RequestFailure, key: Key) => void) {}

  get isBusy(): boolean {
    return this.asked.size > 0;
  }

  /** Number of pending requests. */
  get size(): number {
    return this.asked.size;
  }

  /** Whether a request for this key is pending. */
  isAsking(key: Key): boolean {
    return this.asked.has(key);
  }

  /**
   * Like `isAsking`, or `isBusy` without a key, for what a tap does: a player who has tapped is told to wait. Call it before
   * a dialog or a change of the screen. `ask` calls it itself.
   */
  mustWait(key?: Key): boolean {
    const isPending = key === undefined ? this.isBusy : this.asked.has(key);
    if (isPending) SocketMgr.Ins.unknownResults.tellTapper();
    return isPending;
  }

  /**
   * For buttons that players tap quickly on purpose, such as the one that raises a level. If a request for this key is
   * pending, `tap` is called after its success, and this returns true. Only the last tap waits: while a slow line shows no
   * effect, an impatient player would otherwise buy more than he means to.
   */
  postpone(tap: () => void, key: Key = 0): boolean {
    if (!this.asked.has(key)) return false;
    this.postponed.set(key, tap);
    return true;
  }

  /**
   * Calls `tap` at once, or when no request is pending. For different things that players tap one after another, such as
   * the heroes of a team. If a request fails, the waiting taps are dropped.
   */
  whenFree(tap: () => void): void {
    this.queue.push(tap);
    this.goOn();
  }

  /**
   * `send` must pass `args` on to the request, so that its end is noticed. While a request for the same key is pending,
   * neither `send` nor `end` is called, and a player who has tapped is told to wait.
   */
  ask(send: (args: unknown[]) => void, end?: Ending, key: Key = 0): void {
    if (this.mustWait(key)) return;
    this.asked.add(key);
    const finish = (failure?: RequestFailure) => {
      const postponed = this.postponed.get(key);
      this.asked.delete(key);
      this.postponed.delete(key);
      if (failure) {
        this.queue.length = 0;
        this.recover?.(failure, key);
      }
      end?.(failure);
      if (!failure) postponed?.();
      this.goOn();
    };
    const waiter = new RequestWaiter(() => finish(), finish);
    try {
      send([waiter]);
    } catch (error) {
      // No reply will come for a request that wasn't sent.
      waiter.fail({ reason: 'unsent' });
      throw error;
    }
  }

  private goOn(): void {
    while (this.queue.length && !this.isBusy) this.queue.shift()?.();
  }
}
