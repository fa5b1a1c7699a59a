import { TimeMgr } from '#runtime/TimeMgr';
import type { SentRequest } from './PendingRequests';

interface QueuedRequest {
  readonly request: SentRequest;
  readonly since: number;
  /** To be called if it is never sent. */
  readonly drop: () => void;
}

/** Requests that were made during the login, to be sent after it. */
export class RequestQueue {
  private waiting: QueuedRequest[] = [];

  add(request: SentRequest, drop: () => void): void {
    this.waiting.push({ request, since: TimeMgr.Ins.timestamp, drop });
  }

  /** Removes the requests that were queued before a time, or all, and returns them in their original order. */
  take(before = Number.POSITIVE_INFINITY): QueuedRequest[] {
    const { waiting } = this;
    this.waiting = waiting.filter(({ since }) => since >= before);
    return waiting.filter(({ since }) => since < before);
  }
}
