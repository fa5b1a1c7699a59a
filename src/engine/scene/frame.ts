import { FrameList } from '#runtime/FrameList';
import { LogMgr } from '#runtime/LogMgr';

/** Items that get one call in this frame, also those that are added while the queue runs. */
export class FrameQueue<T extends object> {
  private items: T[] = [];
  private readonly waiting = new Set<T>();

  constructor(private readonly call: (item: T) => void) {}

  add(item: T): void {
    if (this.waiting.has(item)) return;
    this.waiting.add(item);
    this.items.push(item);
  }

  remove(item: T): void {
    this.waiting.delete(item);
  }

  run(): void {
    // The limit ends the frame even if a handler adds itself again and again.
    for (let round = 0; this.items.length && round < 50; round++) {
      const items = this.items;
      this.items = [];
      for (const item of items) {
        if (!this.waiting.delete(item)) continue;
        try {
          this.call(item);
        } catch (error) {
          LogMgr.logError('A frame task failed', error);
        }
      }
    }
  }
}

interface Updating {
  update(dt: number): void;
}
interface LateUpdating {
  lateUpdate(dt: number): void;
}
/** Updates itself after a change: a label lays out its text, a layout its children. */
export interface Refreshing {
  refresh(): void;
}

/** The steps of one frame, in their order. The engine runs them; nodes and components join them. */
export const frame = {
  /** Whether the scene must be drawn again. Every setter of a visible property sets it. */
  dirty: true,
  /** Frames since the start. */
  count: 0,
  starts: new FrameQueue<{ runStart(): void }>((c) => c.runStart()),
  updates: new FrameList<Updating>((c, dt) => c.update(dt)),
  /** Timers of the components. */
  schedules: new FrameList<Updating>((c, dt) => c.update(dt)),
  tweens: new FrameList<Updating>((c, dt) => c.update(dt)),
  skeletons: new FrameList<Updating>((c, dt) => c.update(dt)),
  /** Runs after each engine update; screens count frames with it. */
  afterUpdate: new FrameList<{ afterUpdate(): void }>((c) => c.afterUpdate()),
  lateUpdates: new FrameList<LateUpdating>((c, dt) => c.lateUpdate(dt)),
  /** Texts and pictures that have changed. They run before the layouts, which need their sizes. */
  contents: new FrameQueue<Refreshing>((c) => c.refresh()),
  layouts: new FrameQueue<Refreshing>((c) => c.refresh()),
  /** Parents whose children changed their drawing order. */
  orders: new FrameQueue<{ sortViews(): void }>((n) => n.sortViews()),
};

/** Runs one frame, except for the drawing. */
export function runFrame(dt: number): void {
  frame.count++;
  frame.starts.run();
  frame.updates.run(dt);
  frame.schedules.run(dt);
  frame.tweens.run(dt);
  frame.skeletons.run(dt);
  frame.afterUpdate.run(dt);
  frame.lateUpdates.run(dt);
  settle();
}

/** Brings texts, layouts and drawing order up to date at once. */
export function settle(): void {
  // A text gives its size to a layout, and a layout may give a text its width.
  for (let round = 0; round < 3; round++) {
    frame.contents.run();
    frame.layouts.run();
  }
  frame.orders.run();
}
