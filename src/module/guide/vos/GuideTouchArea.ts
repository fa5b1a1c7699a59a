import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { UIMgr } from '#framework/view/UIMgr';

/**
 * The area that a step asks the player to touch. It is created in the tutorial's coordinates, world positions less the
 * size of the window, and converted to those of the node that takes the touches.
 */
export abstract class GuideTouchArea {
  /** Whether a touch elsewhere highlights the area. */
  valid = true;
  /** The node that the area covers, if there is one. */
  node: Node | undefined;
  private readonly built: Point;
  private place: Point;

  constructor(centre: Readonly<Point>) {
    this.built = { x: centre.x, y: centre.y };
    this.place = this.built;
  }

  /** Centre in the tutorial's coordinates. */
  orginPos(): Point {
    return this.built;
  }

  /** Centre in the coordinates that `transform` has converted it to. */
  getCenter(): Point {
    return this.place;
  }

  transform(node: Node, offset: Readonly<Point> = { x: 0, y: 0 }): void {
    const { x: width, y: height } = UIMgr.Ins.canvasSize;
    const { x, y } = node.toLocal({ x: this.built.x + width, y: this.built.y + height });
    this.place = { x: x + offset.x, y: y + offset.y };
  }

  /** Whether there is anything to touch. */
  abstract get isEmpty(): boolean;

  /** Whether the area holds a point, given in the same coordinates as `getCenter`. */
  abstract touchIn(point: Readonly<Point>): boolean;
}

export class GuideTouchAreaRect extends GuideTouchArea {
  constructor(
    centre: Readonly<Point>,
    readonly width: number,
    readonly height: number,
    /** Part of the size that only makes the area easier to touch. */
    readonly pad = 0,
  ) {
    super(centre);
  }

  override get isEmpty(): boolean {
    return this.width <= 0 || this.height <= 0;
  }

  override touchIn({ x, y }: Readonly<Point>): boolean {
    const centre = this.getCenter();
    return Math.abs(x - centre.x) <= this.width / 2 && Math.abs(y - centre.y) <= this.height / 2;
  }

  override toString(): string {
    const { x, y } = this.getCenter();
    return `${this.width} × ${this.height} at ${x}, ${y}`;
  }
}

export class GuideTouchAreaCircle extends GuideTouchArea {
  constructor(
    centre: Readonly<Point>,
    readonly radius: number,
  ) {
    super(centre);
  }

  override get isEmpty(): boolean {
    return this.radius <= 0;
  }

  override touchIn({ x, y }: Readonly<Point>): boolean {
    const centre = this.getCenter();
    return Math.hypot(x - centre.x, y - centre.y) <= this.radius;
  }

  override toString(): string {
    const { x, y } = this.getCenter();
    return `${this.radius} around ${x}, ${y}`;
  }
}
