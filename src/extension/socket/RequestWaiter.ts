import { LogMgr } from '#runtime/LogMgr';

/** Why a request failed. */
export type RequestFailure =
  /** The server refused it with an error code, which was shown to the player. */
  | { reason: 'refused'; err: number }
  | { reason: 'timeout' }
  /** The connection closed before the reply. */
  | { reason: 'closed' }
  /** It was never sent, since there is no connection or an earlier answer must come first. `SocketMgr` tells the player. */
  | { reason: 'unsent' };

/**
 * Calls back exactly once when a request ends, with the reply or the reason of the failure. Pass it in the argument
 * list of the request, for instance to unlock a button in any case:
 * `TaskProxy.Ins.GetTaskRewardRequest(message, [new RequestWaiter(unlock, unlock)])`
 */
export class RequestWaiter<R = unknown> {
  private open = true;

  constructor(
    private readonly onReply?: (reply: R) => void,
    private readonly onFailure?: (failure: RequestFailure) => void,
  ) {}

  get isOpen(): boolean {
    return this.open;
  }

  reply(message: R): void {
    if (!this.open) return;
    this.open = false;
    this.onReply?.(message);
  }

  fail(failure: RequestFailure): void {
    if (!this.open) return;
    this.open = false;
    this.onFailure?.(failure);
  }
}

/** Whether the answer to a request was lost. The server may have carried it out all the same. */
export const isLost = (failure: RequestFailure | undefined): boolean =>
  failure?.reason === 'timeout' || failure?.reason === 'closed';

/**
 * For failures of requests: calls `reload` if the server refuses one, as the client's copy must be outdated. After lost
 * replies all data are reloaded anyway.
 */
export const ifRefused =
  (reload: () => void) =>
  ({ reason }: RequestFailure): void => {
    if (reason === 'refused') reload();
  };

/** Calls `tell` for each waiter in an argument list, even if the callback of one throws. */
export function tellWaiters(args: readonly unknown[], tell: (waiter: RequestWaiter) => void): void {
  for (const arg of args) {
    if (!(arg instanceof RequestWaiter)) continue;
    try {
      tell(arg);
    } catch (error) {
      LogMgr.logError('A callback for the end of a request failed', error);
    }
  }
}

export function failAll(args: readonly unknown[], failure: RequestFailure): void {
  tellWaiters(args, (waiter) => waiter.fail(failure));
}
