import { type RequestFailure, RequestWaiter } from './RequestWaiter';

/**
 * Lets one request through at a time. Until it has ended, the screens show what was: a second press would spend more than
 * the player has seen.
 */
export class RequestGate {
  private readonly asked = new Set<number>();

  get isBusy(): boolean {
    return this.asked.size > 0;
  }

  /**
   * Puts what hears the end into the arguments of the request. `end` hears why it has failed, if it has. Requests for
   * things of different codes don't wait for each other.
   */
  ask(send: (args: unknown[]) => void, end?: (failure?: RequestFailure) => void, code = 0): void {
    if (this.asked.has(code)) return;
    this.asked.add(code);
    const finish = (failure?: RequestFailure) => {
      this.asked.delete(code);
      end?.(failure);
    };
    send([new RequestWaiter(() => finish(), finish)]);
  }
}
