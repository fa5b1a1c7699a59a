import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

const [HOP, FLIGHT] = [0.3, 0.8];
/** How high a hop leads. */
const ARC = 50;

export interface Spot {
  readonly x: number;
  readonly y: number;
}

/** Who walks along the lines of the garden, all side by side, and the stars that follow them. */
export class LineWalks {
  private readonly motions = new Set<Tween<Node>>();

  /** From place to place in hops. `done` is told at the end of the last one. */
  walk(figure: Node, way: readonly Spot[], done: () => void): void {
    const [start, ...stops] = way;
    figure.active = true;
    figure.setPosition(start.x, start.y);
    const course = tween(figure);
    let from = start;
    for (const stop of stops) {
      const middle = arcOf(from, stop);
      course.bezierTo(HOP, middle, middle, stop);
      from = stop;
    }
    this.run(figure, course, done);
  }

  /** Straight to its goal, its tail behind it. */
  fly(star: Node, from: Spot, to: Spot, done: () => void): void {
    star.active = true;
    star.setPosition(from.x, from.y);
    star.angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI - 45;
    this.run(star, tween(star).to(FLIGHT, { x: to.x, y: to.y }, { easing: 'InQuad' }), done);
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

/** Upwards over a hop to the side, and aside when it leads up or down. */
function arcOf(from: Spot, to: Spot): Spot {
  const [x, y] = [(from.x + to.x) / 2, (from.y + to.y) / 2];
  if (from.y === to.y) return { x, y: y + ARC };
  if (from.x === to.x) return { x: x + ARC, y };
  return { x: x + (to.x < from.x ? -ARC : ARC), y: y + ARC };
}
