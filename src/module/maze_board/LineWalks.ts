import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

/** Seconds of a hop from one cell to the next, and of a star's flight. */
const [HOP_TIME, FLIGHT_TIME] = [0.3, 0.8];
/** Distance of a hop's control point from the straight line. */
const ARC_HEIGHT = 50;

export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** Animations in the garden: animals walk along its lines, and stars fly from the prizes. Several can run at once. */
export class LineWalks {
  private readonly motions = new Set<Tween<Node>>();

  /** Moves a figure along a line in hops. */
  walk(figure: Node, way: readonly Spot[], done: () => void): void {
    const [start, ...stops] = way;
    figure.active = true;
    figure.setPosition(start.x, start.y);
    const course = tween(figure);
    let from = start;
    for (const stop of stops) {
      const middle = arcOf(from, stop);
      course.bezierTo(HOP_TIME, middle, middle, stop);
      from = stop;
    }
    this.run(figure, course, done);
  }

  /** Moves a star straight to its goal, turned so that its tail is behind it. */
  fly(star: Node, from: Spot, to: Spot, done: () => void): void {
    star.active = true;
    star.setPosition(from.x, from.y);
    star.angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI - 45;
    this.run(star, tween(star).to(FLIGHT_TIME, { x: to.x, y: to.y }, { easing: 'InQuad' }), done);
  }

  stop(): void {
    for (const motion of this.motions) {
      motion.stop();
      motion.target.active = false;
    }
    this.motions.clear();
  }

  private run(node: Node, course: Tween<Node>, done: () => void): void {
    this.motions.add(course);
    course
      .call(() => {
        node.active = false;
        this.motions.delete(course);
        done();
      })
      .start();
  }
}

/** Control point of a hop's curve: above the line for a hop to the side, beside it for one that leads up or down. */
function arcOf(from: Spot, to: Spot): Spot {
  const [x, y] = [(from.x + to.x) / 2, (from.y + to.y) / 2];
  if (from.y === to.y) return { x, y: y + ARC_HEIGHT };
  if (from.x === to.x) return { x: x + ARC_HEIGHT, y };
  return { x: x + (to.x < from.x ? -ARC_HEIGHT : ARC_HEIGHT), y: y + ARC_HEIGHT };
}
