import type { ScrollView } from '#engine/ui/ScrollView';
import { Mathf } from '#runtime/Mathf';
import { type LateUpdateHandler, UpdateMgr } from '#runtime/UpdateMgr';

export const COLUMNS = 3;
/** Scrolling speed of the list, in design units per second. */
const SCROLL_SPEED = 1000;
/** Seconds between two entries. */
const INTERVAL = 0.12;
/** Seconds between two entries of a list that scrolls. */
const FAST_INTERVAL = 0.065;

/** The screen that shows the rewards. */
export interface RevealStage {
  readonly scroll: ScrollView;
  /** Number of rows that are visible without scrolling. */
  readonly rowsInSight: number;
  /** Distance from one row to the next. */
  readonly rowStep: number;
  /** Shows an entry; false if the list hasn't created its cell yet. */
  reveal(index: number): boolean;
  /** Whether a greeting must present the reward before its entry is shown. */
  mustGreet(index: number): boolean;
  /** Opens the greeting, and calls `resume` when it has closed. */
  greet(index: number): void;
  /** Called when all entries are shown. */
  finish(): void;
}

/** Shows rewards one after another. Greetings of new heroes interrupt it, and a tap speeds it up. */
export class RewardReveal implements LateUpdateHandler {
  private queue: { delay: number; index: number }[] = [];
  private count = 0;
  private interval = INTERVAL;
  private time = 0;
  private scrollDelay = 0;
  private scrollFrom = 0;
  private distance = 0;
  private waiting = false;

  constructor(private readonly stage: RevealStage) {}

  /** Whether the reveal waits for the end of a greeting. */
  get isWaiting(): boolean {
    return this.waiting;
  }

  start(count: number): void {
    const { visibleCount } = this;
    this.count = count;
    this.interval = count > visibleCount ? FAST_INTERVAL : INTERVAL;
    this.queue = Array.from({ length: count }, (_, index) => ({ delay: index * this.interval, index }));
    this.time = 0;
    this.scrollDelay = this.interval * Math.min(count, visibleCount);
    this.scrollFrom = 0;
    this.distance = this.stage.scroll.getMaxScrollOffset().y;
    this.resume();
  }

  resume(): void {
    this.waiting = false;
    UpdateMgr.addLateUpdateHandler(this);
  }

  stop(): void {
    this.waiting = false;
    this.queue = [];
    UpdateMgr.removeLateUpdateHandler(this);
  }

  onLateUpdate(dt: number): void {
    this.time += dt;
    this.follow();
    while (this.queue.length && this.queue[0].delay <= this.time) {
      const { index } = this.queue[0];
      if (this.stage.mustGreet(index)) {
        this.greet(index);
        return;
      }
      // The list creates the missing cell by the next frame.
      if (!this.stage.reveal(index)) return;
      this.queue.shift();
    }
    if (this.queue.length) return;
    this.stop();
    this.stage.scroll.scrollToBottom(Math.max(0, this.scrollDelay + this.scrollTime - this.time));
    this.stage.finish();
  }

  /** Shows all entries at once, up to the next one that needs a greeting. */
  hurry(): void {
    if (this.waiting || !this.queue.length) return;
    const greetingAt = this.queue.findIndex(({ index }) => this.stage.mustGreet(index));
    const shown = this.queue.splice(0, greetingAt < 0 ? this.queue.length : greetingAt);
    for (const { index } of shown) this.stage.reveal(index);
    this.jump();
    const { time } = this;
    this.queue = this.queue.map(({ index }, k) => ({ delay: time + k * this.interval, index }));
    if (greetingAt >= 0) this.greet(this.queue[0].index);
    else {
      this.stop();
      this.stage.finish();
    }
  }

  /** Number of entries that are visible without scrolling. */
  private get visibleCount(): number {
    return this.stage.rowsInSight * COLUMNS;
  }

  private get scrollTime(): number {
    return this.distance / SCROLL_SPEED;
  }

  private greet(index: number): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.waiting = true;
    this.stage.greet(index);
  }

  /** Scrolls along, so that the newest rows stay visible. */
  private follow(): void {
    const { scroll } = this.stage;
    const elapsed = this.time - this.scrollDelay;
    if (elapsed < 0 || this.distance <= 0) return;
    const y = this.scrollFrom + this.distance * Mathf.clamp(elapsed / this.scrollTime, 0, 1);
    scroll.contentPosition = { x: 0, y };
  }

  /** Scrolls to the newest rows at once. */
  private jump(): void {
    const { scroll, rowStep, rowsInSight } = this.stage;
    const revealed = this.count - this.queue.length;
    const maxScroll = scroll.getMaxScrollOffset().y;
    if (revealed < this.visibleCount + COLUMNS && this.queue.length) return;
    this.scrollFrom = this.queue.length
      ? Math.min(maxScroll, (Math.ceil(revealed / COLUMNS) - rowsInSight - 1) * rowStep)
      : maxScroll;
    scroll.contentPosition = { x: 0, y: this.scrollFrom };
    this.distance = maxScroll - this.scrollFrom;
    this.time = 0;
    this.scrollDelay = 0;
  }
}
