import { TimerManager } from '#core/utils/time/TimerManager';

export interface CardEntry<T> {
  /** Undefined until the first reply. */
  info: T | undefined;
  /** Server time of the last request; 0: none. */
  lastGetDataDt: number;
  /** Server time of the last reply; 0: none. */
  dt: number;
}

/** Minimum seconds between two requests for the same player. */
const REQUEST_INTERVAL = 1;

/** Caches data of other players, as lists ask for the same ones over and over. */
export class CardCache<T> {
  readonly entries = new Map<string, CardEntry<T>>();

  /** The cached data, if it is at most `seconds` old. */
  getFresh(key: string, seconds: number): T | undefined {
    const entry = this.entries.get(key);
    return entry?.dt && entry.dt + seconds >= TimerManager.getServerTime() ? entry.info : undefined;
  }

  /** Whether to send a request now. If so, notes its time. */
  mustAsk(key: string): boolean {
    const now = TimerManager.getServerTime();
    const entry = this.entryOf(key);
    if (entry.lastGetDataDt && entry.lastGetDataDt + REQUEST_INTERVAL >= now) return false;
    entry.lastGetDataDt = now;
    return true;
  }

  put(key: string, info: T): void {
    Object.assign(this.entryOf(key), { info, dt: TimerManager.getServerTime() });
  }

  private entryOf(key: string): CardEntry<T> {
    let entry = this.entries.get(key);
    if (!entry) {
      entry = { info: undefined, lastGetDataDt: 0, dt: 0 };
      this.entries.set(key, entry);
    }
    return entry;
  }
}
