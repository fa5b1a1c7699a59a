import { PoolMgr } from '#runtime/PoolMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { ProtoCache } from './ProtoCache';

/** A request that was sent. */
export type SentRequest = Readonly<Pick<ProtoCache, 'module' | 'cmd' | 'c2s' | 'args'>>;

/** Highest ssid, the number that a request and its reply share; 0 and 255 are never used. */
const MAX_SSID = 254;

/** Requests that wait for their replies, by ssid. */
export class PendingRequests {
  private readonly caches = new Map<number, ProtoCache>();
  private last = 0;

  get size(): number {
    return this.caches.size;
  }

  get all(): SentRequest[] {
    return [...this.caches.values()].map(copyOf);
  }

  /** The next free ssid, or 0 if all are in use. */
  next(): number {
    if (this.caches.size >= MAX_SSID) return 0;
    do this.last = (this.last + 1) % (MAX_SSID + 1) || 1;
    while (this.caches.has(this.last));
    return this.last;
  }

  add(ssid: number, request: SentRequest): void {
    const cache = PoolMgr.impl(ProtoCache);
    this.caches.set(ssid, Object.assign(cache, request, { timestamp: TimeMgr.Ins.timestamp }));
  }

  find(ssid: number): ProtoCache | undefined {
    return this.caches.get(ssid);
  }

  /** The ssids of the requests sent before a time, newest first. */
  sentBefore(time: number): number[] {
    const late = [...this.caches].filter(([, { timestamp }]) => timestamp < time);
    return late.map(([ssid]) => ssid).reverse();
  }

  /** Removes a request and returns it. */
  take(ssid: number): SentRequest | undefined {
    const cache = this.caches.get(ssid);
    if (!cache) return undefined;
    const request = copyOf(cache);
    this.caches.delete(ssid);
    PoolMgr.recover(cache);
    return request;
  }

  takeAll(): SentRequest[] {
    return [...this.caches.keys()].flatMap((ssid) => this.take(ssid) ?? []);
  }
}

function copyOf({ module, cmd, c2s, args }: ProtoCache): SentRequest {
  return { module, cmd, c2s, args };
}
