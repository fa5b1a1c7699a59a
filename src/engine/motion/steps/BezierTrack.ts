import type { Point } from '../../math/geometry';
import type { Track } from './Track';

/** Moves a target along a cubic Bézier curve from its position at the start. */
export class BezierTrack implements Track {
  private x = 0;
  private y = 0;

  constructor(
    private readonly target: Point,
    private readonly first: Readonly<Point>,
    private readonly second: Readonly<Point>,
    private readonly end: Readonly<Point>,
  ) {}

  begin(): void {
    this.x = this.target.x;
    this.y = this.target.y;
  }

  show(t: number): void {
    const s = 1 - t;
    const a = s * s * s;
    const b = 3 * s * s * t;
    const c = 3 * s * t * t;
    const d = t * t * t;
    this.target.x = a * this.x + b * this.first.x + c * this.second.x + d * this.end.x;
    this.target.y = a * this.y + b * this.first.y + c * this.second.y + d * this.end.y;
  }
}
