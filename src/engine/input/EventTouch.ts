import type { Point } from '../math/geometry';
import type { Node } from '../scene/Node';

/** Touch events of any node. Listeners get an `EventTouch`. */
export enum TouchType {
  TOUCH_START = 'touch-start',
  TOUCH_MOVE = 'touch-move',
  TOUCH_END = 'touch-end',
  TOUCH_CANCEL = 'touch-cancel',
}

declare module '../scene/NodeEvents' {
  interface NodeEventMap extends Record<`${TouchType}`, [touch: EventTouch]> {}
}

/** Maximum seconds between the two halves of a double tap. */
export const DOUBLE_TAP_TIME = 0.3;

/** Maximum distance that a finger moves during a tap, in design units: more than a millimetre on a phone. */
export const TAP_DISTANCE = 16;

/** One touch event of a finger, as nodes receive it. */
export class EventTouch {
  /** The node whose listener runs. */
  currentTarget: Node;
  /**
   * Set on a cancel that must not count as a tap, even if the finger is above the node: it wasn't lifted, or it belongs to
   * the hand that holds the phone.
   */
  simulated = false;
  /** Whether the finger was lifted. False if the host took the touch away, as during a phone call, or a scroll view did. */
  isLifted = false;

  constructor(
    readonly type: TouchType,
    /** Identifies the finger. */
    readonly id: number,
    /** The node that owns the touch. */
    readonly target: Node,
    /** Where the finger is, was, and began: design units from the lower left of the screen. */
    readonly location: Point,
    readonly previous: Point,
    readonly startLocation: Point,
    /** Seconds on the page's own clock when the finger moved, which may be earlier than the event's arrival. */
    readonly time: number,
    /** The location, corrected if the target has moved since the player aimed at it. */
    readonly aim = location,
  ) {
    this.currentTarget = target;
  }

  /** The place on a node, relative to its anchor, by default that of the node whose listener runs. */
  locationIn(node: Node = this.currentTarget): Point {
    return node.toLocal(this.aim);
  }

  /** The place on a node where the touch began, corrected like `aim`. */
  startIn(node: Node = this.currentTarget): Point {
    const { aim, location, startLocation } = this;
    return node.toLocal({
      x: startLocation.x + aim.x - location.x,
      y: startLocation.y + aim.y - location.y,
    });
  }
}
