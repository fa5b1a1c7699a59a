import { DOUBLE_TAP_TIME, type EventTouch } from './EventTouch';

/** Recognises double taps on a button whose second tap would undo the first after a quick reply. */
export class DoubleTap {
  private lastTime = 0;

  /** Whether a tap is the second half of a double tap. To be called once for each tap. */
  isSecond({ time }: EventTouch): boolean {
    const elapsed = time - this.lastTime;
    this.lastTime = time;
    return elapsed < DOUBLE_TAP_TIME;
  }
}
