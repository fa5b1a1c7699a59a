import { keepTouch } from '#engine/input/keepTouch';
import { TimeMgr } from '#runtime/TimeMgr';
import { isLost, type RequestFailure, RequestWaiter } from './RequestWaiter';
import { SocketMgr } from './SocketMgr';

/** Called once when a request has ended, with the reason if it failed. The stores are up to date by then. */
export type Ending = (failure?: RequestFailure) => void;

/** What a request is for, or what was tapped: a hero's uuid, the code of a gift. */
type Key = string | number;

/** Key of requests for everything. Most gates use no other one. */
const ALL = 0;

/** Seconds after which a player notices that quick taps have no effect. */
const NOTICEABLE_WAIT = 0.5;

interface WaitingTap {
  readonly tap: () => void;
  /** Time of the first tap on this thing. */
  readonly since: number;
}

/**
 * Allows one request per key at a time. Until it has ended, screens show the old amounts, so a second tap would spend
 * more than the player expects. A request without a key is for everything, and goes alone. Keep the gate beside the
 * requests or in their store, not in a screen, so that a reopened screen still knows of a pending request.
 *
 * - `ask` sends a request. A player who taps again before its end is told to wait.
 * - `whenFree` lets a tap wait instead, where players tap quickly on purpose: on a button that raises a level, or on one
 *   hero of a team after another.
 * - `mustWait` comes before a dialog or an animation that a tap shows before the request. After a lost answer it holds as
 *   long as the request would fail: the player may already have what the dialog would sell.
 * - `asked` is for what a screen shows, and for code that runs without a tap.
 */
export class RequestGate {
  private readonly pending = new Set<Key>();
  /** Taps that wait until no request is pending, by what was tapped. */
  private readonly waiting = new Map<Key, WaitingTap>();
  /** Waiter of the last request whose answer was lost. */
  private lost: RequestWaiter | undefined;

  /** `recover` is called for each failure, before `end`: the server may have carried out the request all the same. */
  constructor(private readonly recover?: (failure: RequestFailure, key: Key) => void) {}

  /** Keys of the pending requests. */
  get asked(): ReadonlySet<Key> {
    return this.pending;
  }

  /** Whether a request with this key can't be sent yet. If so, a player who has tapped is told to wait. */
  mustWait(key: Key = ALL): boolean {
    if (this.isPending(key)) return true;
    return this.lost !== undefined && SocketMgr.Ins.unknownResults.blocksAfter(this.lost);
  }

  /** Whether an answer must come first. If so, a player who has tapped is told to wait. */
  private isPending(key: Key): boolean {
    const { pending } = this;
    const isBlocked = key === ALL ? pending.size > 0 : pending.has(key) || pending.has(ALL);
    if (isBlocked) SocketMgr.Ins.unknownResults.tellTapper();
    return isBlocked;
  }

  /**
   * Calls `tap` at once, or when no request is pending. Taps on different things all count, in their order. Of several taps
   * on the same `thing`, only the last one waits: while a slow line shows no effect, an impatient player would otherwise buy
   * more than intended. If this goes on, the player is told to wait. If a request fails, the waiting taps are dropped, and
   * the player is told. `tap` must read prices and states anew, as the answer may have changed what the button offers.
   */
  whenFree(tap: () => void, thing: Key = ALL): void {
    const now = TimeMgr.Ins.timestamp;
    const { since } = this.waiting.get(thing) ?? { since: now };
    if (now - since > NOTICEABLE_WAIT) SocketMgr.Ins.unknownResults.tellTapper();
    // Within its touch, so that the second half of a double tap is still blocked when the request is sent or a panel opens.
    this.waiting.set(thing, { tap: keepTouch(tap), since });
    this.goOn();
  }

  /**
   * `send` must pass `args` on to the request, so that its end is noticed. If the request must wait, neither `send` nor
   * `end` is called.
   */
  ask(send: (args: unknown[]) => void, end?: Ending, key: Key = ALL): void {
    // After a lost answer the request fails without being sent, which calls `end`.
    if (this.isPending(key)) return;
    this.pending.add(key);
    const finish = (failure?: RequestFailure) => {
      this.pending.delete(key);
      if (isLost(failure)) this.lost = waiter;
      if (failure) {
        this.dropWaiting(failure);
        this.recover?.(failure, key);
      }
      end?.(failure);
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

  /** Drops the waiting taps. The player is told, unless a message already shows why the server has refused the request. */
  private dropWaiting({ reason }: RequestFailure): void {
    const socket = SocketMgr.Ins;
    if (this.waiting.size && reason !== 'refused') socket.unknownResults.onBlocked(!socket.isConnecting());
    this.waiting.clear();
  }

  private goOn(): void {
    for (const [thing, { tap }] of this.waiting) {
      if (this.pending.size) return;
      this.waiting.delete(thing);
      tap();
    }
  }
}
