import { TimeMgr } from '#runtime/TimeMgr';
import type { SentRequest } from './PendingRequests';

/** Requests that were made during the login, to be sent after it. */
export class RequestQueue {
  private waiting: { readonly request: SentRequest; readonly since: number }[] = [];

  add(request: SentRequest): void {
    this.waiting.push({ request, since: TimeMgr.Ins.timestamp });
  }

  /** Removes the requests that were queued before a time, or all, and returns them in their original order. */
  take(before = Number.POSITIVE_INFINITY): SentRequest[] {
    const { waiting } = this;
    this.waiting = waiting.filter(({ since }) => since >= before);
    return waiting.filter(({ since }) => since < before).map(({ request }) => request);
  }
}
