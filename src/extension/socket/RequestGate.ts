import { type RequestFailure, RequestWaiter } from './RequestWaiter';

/** Hears the end of a request, once: why it has failed, if it has. By then the stores hold what it has changed. */
export type Ending = (failure?: RequestFailure) => void;

/** What is paid for: a hero's uuid, the code of a gift. */
type Key = string | number;

/**
 * Lets one request for each thing through at a time. Until it has ended, the screens show what was: a second press would
 * spend more than the player has seen. A gate belongs to the requests or to their store: a screen that closes and opens
 * again must find the request still on its way.
 */
export class RequestGate {
  private readonly asked = new Set<Key>();

  /** `recover` hears of each failure before the caller does: the server may have done all the same what was asked. */
  constructor(private readonly recover?: (failure: RequestFailure, key: Key) => void) {}

  get isBusy(): boolean {
    return this.asked.size > 0;
  }

  /** Whether a request for this thing is on its way. */
  isAsking(key: Key): boolean {
    return this.asked.has(key);
  }

  /**
   * `send` puts `args` among the arguments of the request: they hear its end. While another request for the same thing is
   * on its way, neither `send` nor `end` is called, so a caller that changes something until the end checks `isAsking` first.
   */
  ask(send: (args: unknown[]) => void, end?: Ending, key: Key = 0): void {
    if (this.asked.has(key)) return;
    this.asked.add(key);
    const finish = (failure?: RequestFailure) => {
      this.asked.delete(key);
      if (failure) this.recover?.(failure, key);
      end?.(failure);
    };
    const waiter = new RequestWaiter(() => finish(), finish);
    try {
      send([waiter]);
    } catch (error) {
      // Nothing else would ever tell the end.
      waiter.fail({ reason: 'unsent' });
      throw error;
    }
  }
}
