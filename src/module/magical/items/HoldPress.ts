import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds after which a press is a long one, and between its repetitions. */
const [LONG, EACH] = [0.3, 0.1];
/** A finger that has moved so far presses no more. */
const SLIP = 10;

/** Tells of a tap, or again and again while a finger stays down. */
export class HoldPress {
  private start: Point | undefined;
  private isLong = false;
  private timer = 0;

  constructor(private readonly onPress: () => void) {}

  listenTo(node: Node): void {
    node.on(TouchType.TOUCH_START, this.begin, this);
    node.on(TouchType.TOUCH_MOVE, this.move, this);
    node.on(TouchType.TOUCH_END, this.end, this);
    node.on(TouchType.TOUCH_CANCEL, this.end, this);
  }

  /** When the screen goes. */
  stop(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.start = undefined;
  }

  private begin({ location }: EventTouch): void {
    this.stop();
    this.start = { x: location.x, y: location.y };
    this.isLong = false;
    this.timer = TimeMgr.callLater(LONG, () => {
      this.isLong = true;
      this.timer = TimeMgr.callInterval(EACH, this.onPress);
    });
  }

  private move({ location }: EventTouch): void {
    const { start } = this;
    if (start && Math.hypot(location.x - start.x, location.y - start.y) > SLIP) this.stop();
  }

  private end({ simulated }: EventTouch): void {
    const isTap = this.start !== undefined && !this.isLong && !simulated;
    this.stop();
    if (isTap) this.onPress();
  }
}
