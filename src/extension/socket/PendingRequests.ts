import { PoolMgr } from '#runtime/PoolMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { ProtoCache } from './ProtoCache';

/** A request that has left. */
export type SentRequest = Readonly<Pick<ProtoCache, 'module' | 'cmd' | 'c2s' | 'args'>>;

/** The greatest number of a request; 0 and 255 are never used. */
const LAST_SSID = 254;

/** The requests that wait for their replies, by the numbers that they bear. */
export class PendingRequests {
  private readonly caches = new Map<number, ProtoCache>();
  private last = 0;

  get size(): number {
    return this.caches.size;
  }

  get all(): SentRequest[] {
    return [...this.caches.values()].map(copyOf);
  }

  /** The next free number, or 0 when all are in use. */
  next(): number {
    if (this.caches.size >= LAST_SSID) return 0;
    do this.last = (this.last + 1) % (LAST_SSID + 1) || 1;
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

  /** The numbers of those that have left before a time, the newest first. */
  leftBefore(time: number): number[] {
    const late = [...this.caches].filter(([, { timestamp }]) => timestamp < time);
    return late.map(([ssid]) => ssid).reverse();
  }

  /** It waits no more. */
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
