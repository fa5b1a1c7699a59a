import { LogMgr } from '#runtime/LogMgr';

/** Why a request got no good answer. */
export type RequestFailure =
  /** The server said no, with its error code; the player has been told. */
  | { reason: 'refused'; err: number }
  | { reason: 'timeout' }
  /** The line went while it waited. */
  | { reason: 'closed' }
  /** It never left: no line, a second one of its kind, or too long. */
  | { reason: 'unsent' };

/**
 * Hears the end of one request, exactly once: the reply, or why there is none. Put it into the argument list
 * of a request, and whatever the sender has locked meanwhile opens again:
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

/** Tells every waiter of an argument list. One whose callback throws doesn't keep the others waiting. */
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
