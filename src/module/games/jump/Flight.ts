import type { Point } from '#engine/math/geometry';
import { Mathf } from '#runtime/Mathf';
import type { JumpPlayer } from './JumpPlayer';

/** Limits for the height of the curve's control point above the straight line. */
const [MIN_HEIGHT, MAX_HEIGHT] = [300, 600];

/** Moves the hero along a curve: a tween raises first `startTime`, then `endTime` from 0 to 1. */
export class Flight {
  private readonly control: Point;

  constructor(
    private readonly hero: JumpPlayer,
    private readonly from: Readonly<Point>,
    private readonly to: Readonly<Point>,
  ) {
    const [x, y] = [to.x - from.x, to.y - from.y];
    const height = Mathf.clamp(2 * Math.hypot(x, y), MIN_HEIGHT, MAX_HEIGHT);
    this.control = { x: from.x + 0.65 * x, y: from.y + 0.65 * y + height };
  }

  /** Progress of the first half, in which the hero also turns a somersault. */
  set startTime(part: number) {
    this.place(part / 2);
    // Forwards in both directions, because the hero is mirrored when facing left.
    this.hero.rotateNode.rotation = 360 * part;
  }
  get startTime(): number {
    return 0;
  }

  /** Progress of the second half. */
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
