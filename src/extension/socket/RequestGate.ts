import { type RequestFailure, RequestWaiter } from './RequestWaiter';

/**
 * Lets one request through at a time. Until it has ended, the screens show what was: a second press would spend more than
 * the player has seen.
 */
export class RequestGate {
  private isClosed = false;

  get isBusy(): boolean {
    return this.isClosed;
  }

  /** Puts what hears the end into the arguments of the request. `end` hears why it has failed, if it has. */
  ask(send: (args: unknown[]) => void, end?: (failure?: RequestFailure) => void): void {
    if (this.isClosed) return;
    this.isClosed = true;
    const finish = (failure?: RequestFailure) => {
      this.isClosed = false;
      end?.(failure);
    };
    send([new RequestWaiter(() => finish(), finish)]);
  }
}
