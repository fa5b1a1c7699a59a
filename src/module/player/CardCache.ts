import { TimerManager } from '#core/utils/time/TimerManager';

export interface CardEntry<T> {
  /** Nothing while the first request is on its way. */
  info: T | undefined;
  /** Server time in seconds of the last request, and of the last answer; 0: none. */
  lastGetDataDt: number;
  dt: number;
}

/** Who asks again within so many seconds gets the answer to the first request. */
const SAME_MOMENT = 1;

/** What the server told of other players, kept for a moment: lists ask for the same ones over and over. */
export class CardCache<T> {
  readonly entries = new Map<string, CardEntry<T>>();

  /** A card that is at most so many seconds old. */
  getFresh(key: string, seconds: number): T | undefined {
    const entry = this.entries.get(key);
    return entry?.dt && entry.dt + seconds >= TimerManager.getServerTime() ? entry.info : undefined;
  }

  /** Whether to ask for a card now; the answer counts as asked. */
  mustAsk(key: string): boolean {
    const now = TimerManager.getServerTime();
    const entry = this.at(key);
    if (entry.lastGetDataDt && entry.lastGetDataDt + SAME_MOMENT >= now) return false;
    entry.lastGetDataDt = now;
    return true;
  }

  put(key: string, info: T): void {
    Object.assign(this.at(key), { info, dt: TimerManager.getServerTime() });
  }

  private at(key: string): CardEntry<T> {
    let entry = this.entries.get(key);
    if (!entry) {
      entry = { info: undefined, lastGetDataDt: 0, dt: 0 };
      this.entries.set(key, entry);
    }
    return entry;
  }
}
