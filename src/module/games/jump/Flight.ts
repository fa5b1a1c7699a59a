import type { Point } from '#engine/math/geometry';
import { Mathf } from '#runtime/Mathf';
import type { JumpPlayer } from './JumpPlayer';

/** Of the curve over the way. */
const [LOWEST, HIGHEST] = [300, 600];

/** A jump's way from one point to another: a tween leads `startTime` and then `endTime` from 0 to 1. */
export class Flight {
  private readonly control: Point;

  constructor(
    private readonly hero: JumpPlayer,
    private readonly from: Readonly<Point>,
    private readonly to: Readonly<Point>,
  ) {
    const [x, y] = [to.x - from.x, to.y - from.y];
    const height = Mathf.clamp(2 * Math.hypot(x, y), LOWEST, HIGHEST);
    this.control = { x: from.x + 0.65 * x, y: from.y + 0.65 * y + height };
  }

  /** He rises, and turns over once. */
  set startTime(part: number) {
    this.place(part / 2);
    this.hero.rotateNode.rotation = (this.to.x > this.from.x ? 360 : -360) * part;
  }
  get startTime(): number {
    return 0;
  }

  /** He comes down. */
  set endTime(part: number) {
    this.place((1 + part) / 2);
  }
  get endTime(): number {
    return 0;
  }

  private place(part: number): void {
    this.hero.node.position = Mathf.bezier(this.from, this.control, this.to, part);
  }
}
