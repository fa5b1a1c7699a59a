import type { ScrollView } from '#engine/ui/ScrollView';
import { Mathf } from '#runtime/Mathf';
import { type LateUpdateHandler, UpdateMgr } from '#runtime/UpdateMgr';

export const COLUMNS = 3;
/** Design units a second at which the grid follows. */
const MOVE_SPEED = 1000;
/** Seconds between two entries. Long lists keep pace with the grid. */
const INTERVAL = 0.12;
const FAST_INTERVAL = 0.065;

/** What the reveal plays on. */
export interface RevealStage {
  readonly scroll: ScrollView;
  /** Rows that show without scrolling. */
  readonly rowsInSight: number;
  /** From one row of the grid to the next. */
  readonly rowStep: number;
  /** Shows an entry; false while there is no cell for it yet. */
  reveal(index: number): boolean;
  /** Whether somebody has to be presented before the entry shows. */
  mustGreet(index: number): boolean;
  /** Opens the screen that presents them; `resume` is called when it closes. */
  greet(index: number): void;
  /** All entries show. */
  finish(): void;
}

/** Shows rewards one after another. New heroes hold it up, and a tap hurries it. */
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

  /** Whether it waits for somebody to be presented. */
  get isWaiting(): boolean {
    return this.waiting;
  }

  start(count: number): void {
    const { inSight } = this;
    this.count = count;
    this.interval = count > inSight ? FAST_INTERVAL : INTERVAL;
    this.queue = Array.from({ length: count }, (_, index) => ({ delay: index * this.interval, index }));
    this.time = 0;
    this.scrollDelay = this.interval * Math.min(count, inSight);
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
      // A cell that the list has not made yet comes with the next frame.
      if (!this.stage.reveal(index)) return;
      this.queue.shift();
    }
    if (this.queue.length) return;
    this.stop();
    this.stage.scroll.scrollToBottom(Math.max(0, this.scrollDelay + this.scrollTime - this.time));
    this.stage.finish();
  }

  /** Shows all at once, up to the next one who has to be presented. */
  hurry(): void {
    if (this.waiting || !this.queue.length) return;
    const halt = this.queue.findIndex(({ index }) => this.stage.mustGreet(index));
    const shown = this.queue.splice(0, halt < 0 ? this.queue.length : halt);
    for (const { index } of shown) this.stage.reveal(index);
    this.jump();
    const { time } = this;
    this.queue = this.queue.map(({ index }, k) => ({ delay: time + k * this.interval, index }));
    if (halt >= 0) this.greet(this.queue[0].index);
    else {
      this.stop();
      this.stage.finish();
    }
  }

  /** Entries that show without scrolling. */
  private get inSight(): number {
    return this.stage.rowsInSight * COLUMNS;
  }

  private get scrollTime(): number {
    return this.distance / MOVE_SPEED;
  }

  private greet(index: number): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.waiting = true;
    this.stage.greet(index);
  }

  /** Keeps the newest rows in sight. */
  private follow(): void {
    const { scroll } = this.stage;
    const since = this.time - this.scrollDelay;
    if (since < 0 || this.distance <= 0) return;
    const y = this.scrollFrom + this.distance * Mathf.clamp(since / this.scrollTime, 0, 1);
    scroll.contentPosition = { x: 0, y };
  }

  private jump(): void {
    const { scroll, rowStep, rowsInSight } = this.stage;
    const revealed = this.count - this.queue.length;
    const most = scroll.getMaxScrollOffset().y;
    if (revealed < this.inSight + COLUMNS && this.queue.length) return;
    this.scrollFrom = this.queue.length
      ? Math.min(most, (Math.ceil(revealed / COLUMNS) - rowsInSight - 1) * rowStep)
      : most;
    scroll.contentPosition = { x: 0, y: this.scrollFrom };
    this.distance = most - this.scrollFrom;
    this.time = 0;
    this.scrollDelay = 0;
  }
}
