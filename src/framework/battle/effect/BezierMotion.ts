import type { EaseType } from '#runtime/EaseType';
import { type EaseFunction, EaseUtils } from '#runtime/EaseUtils';
import { Motion, type MotionPoint } from './Motion';

/** Number of straight segments that approximate the curve when its length is measured. */
const SEGMENTS = 8;

/** Moves an effect along a Bézier curve with one control point. */
export class BezierMotion extends Motion {
  private readonly control: MotionPoint = { x: 0, y: 0 };
  private ease: EaseFunction = (t) => t;

  init(
    effectId: number,
    start: Readonly<MotionPoint>,
    end: Readonly<MotionPoint>,
    control: Readonly<MotionPoint>,
    speed: number,
    ease: EaseType,
  ): void {
    this.begin(effectId, start, end);
    this.control.x = control.x;
    this.control.y = control.y;
    this.ease = EaseUtils.GetEaseFun(ease);
    this.setLength(this.measureLength(), speed);
  }

  protected override moveTo(progress: number): void {
    this.setPoint(this.ease(progress));
  }

  private measureLength(): number {
    let length = 0;
    let { x, y } = this.start;
    for (let i = 1; i <= SEGMENTS; i++) {
      this.setPoint(i / SEGMENTS);
      length += Math.hypot(this.position.x - x, this.position.y - y);
      ({ x, y } = this.position);
    }
    return length;
  }

  private setPoint(t: number): void {
    const { start, control, end, position, direction } = this;
    const s = 1 - t;
    position.x = s * s * start.x + 2 * s * t * control.x + t * t * end.x;
    position.y = s * s * start.y + 2 * s * t * control.y + t * t * end.y;
    direction.x = s * (control.x - start.x) + t * (end.x - control.x);
    direction.y = s * (control.y - start.y) + t * (end.y - control.y);
  }
}
