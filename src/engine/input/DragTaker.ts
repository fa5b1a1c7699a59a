import type { EventTouch } from './EventTouch';

/**
 * A component that watches the touches of everything inside its node and may take a drag over: the scroll
 * view. It sees a touch before its owner does, also one that begins on a blocked child.
 */
export interface DragTaker {
  readonly isDragTaker: true;
  /** Sees each step until the touch is over. True takes the touch over; its owner then gets a cancel. */
  watch(touch: EventTouch): boolean;
  /** Whether a finger rests on the content or drags it. False once it drags something inside the content instead. */
  follows(finger: number): boolean;
  /** Scrolls by the distance of a mouse wheel, in design units. False leaves it to the next component outside. */
  wheel?(dx: number, dy: number): boolean;
}
