import { failAll } from './RequestWaiter';

interface Waiting {
  readonly args: readonly unknown[];
  /** Seconds of the timer service's clock. */
  readonly since: number;
  send(): void;
}

/** Requests that somebody makes while the player is let in: they leave as soon as he is. */
export class RequestQueue {
  private waiting: Waiting[] = [];

  add(request: Waiting): void {
    this.waiting.push(request);
  }

  /** In the order in which they came. */
  release(): void {
    for (const { send } of this.takeAll()) send();
  }

  /** They never left, so nothing has come of them. Without a time, all of them. */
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
