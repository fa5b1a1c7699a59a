import { failAll } from './RequestWaiter';

interface Waiting {
  readonly args: readonly unknown[];
  /** Seconds of the timer service's clock. */
  readonly since: number;
  send(): void;
}

/** Requests that were made during the login, to be sent after it. */
export class RequestQueue {
  private waiting: Waiting[] = [];

  add(request: Waiting): void {
    this.waiting.push(request);
  }

  /** Sends all requests in their original order. */
  release(): void {
    for (const { send } of this.takeAll()) send();
  }

  /** Drops the requests that were queued before a time, or all; their waiters learn that they were never sent. */
  drop(before = Number.POSITIVE_INFINITY): void {
    const waiting = this.takeAll();
    this.waiting = waiting.filter(({ since }) => since >= before);
    for (const { args, since } of waiting) if (since < before) failAll(args, { reason: 'unsent' });
  }

  private takeAll(): Waiting[] {
    const { waiting } = this;
    this.waiting = [];
    return waiting;
  }
}
