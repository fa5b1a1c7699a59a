import { type EventTouch, TAP_DISTANCE, TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { Timers } from '#runtime/Timers';

/** Seconds until a press counts as long, and between its repetitions. */
const [LONG_PRESS_DELAY, REPEAT_INTERVAL] = [0.3, 0.1];

/** Calls `onPress` for a tap, and repeatedly during a long press. */
export class HoldPress {
  private start: Point | undefined;
  private hasRepeated = false;
  private readonly timers = new Timers(this);

  constructor(private readonly onPress: () => void) {}

  listenTo(node: Node): void {
    node.on(TouchType.TOUCH_START, this.begin, this);
    node.on(TouchType.TOUCH_MOVE, this.move, this);
    node.on(TouchType.TOUCH_END, this.end, this);
    node.on(TouchType.TOUCH_CANCEL, this.end, this);
  }

  /** Cancels the press; screens call this when they close. */
  stop(): void {
    this.timers.end();
    this.start = undefined;
  }

  private begin({ location }: EventTouch): void {
    this.stop();
    this.start = { x: location.x, y: location.y };
    this.hasRepeated = false;
    this.timers.after(LONG_PRESS_DELAY, () => this.timers.every(REPEAT_INTERVAL, this.repeat));
  }

  private repeat(): void {
    this.hasRepeated = true;
    this.onPress();
  }

  private move({ location }: EventTouch): void {
    const { start } = this;
    if (start && Math.hypot(location.x - start.x, location.y - start.y) > TAP_DISTANCE) this.stop();
  }

  private end({ simulated }: EventTouch): void {
    const isTap = this.start !== undefined && !this.hasRepeated && !simulated;
    this.stop();
    if (isTap) this.onPress();
  }
}
