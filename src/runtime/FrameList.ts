import { LogMgr } from './LogMgr';

/**
 * Items that get a call in each frame. They may be added and removed while the list runs: a removed one is skipped
 * at once, a new one waits for the next run.
 */
export class FrameList<T extends object> {
  private readonly items: (T | undefined)[] = [];
  private readonly places = new Map<T, number>();
  private readonly failed = new WeakSet<T>();
  private holes = 0;

  constructor(private readonly call: (item: T, dt: number) => void) {}

  get size(): number {
    return this.places.size;
  }

  /** An item counts once, however often it is added. */
  add(item: T): void {
    if (this.places.has(item)) return;
    this.places.set(item, this.items.length);
    this.items.push(item);
  }

  remove(item: T): void {
    const place = this.places.get(item);
    if (place === undefined) return;
    this.places.delete(item);
    this.items[place] = undefined;
    this.holes++;
  }

  run(dt: number): void {
    const { items } = this;
    for (let i = 0, end = items.length; i < end; i++) {
      const item = items[i];
      if (!item) continue;
      try {
        this.call(item, dt);
      } catch (error) {
        // Each item is logged once, as the same error would fill the log sixty times a second.
        if (!this.failed.has(item)) LogMgr.logError('A frame handler failed', error);
        this.failed.add(item);
      }
    }
    if (this.holes > 32 && this.holes > items.length / 2) this.closeGaps();
  }

  /** Removes the gaps that removed items have left. */
  private closeGaps(): void {
    let end = 0;
    for (const item of this.items) {
      if (!item) continue;
      this.places.set(item, end);
      this.items[end++] = item;
    }
    this.items.length = end;
    this.holes = 0;
  }
}
