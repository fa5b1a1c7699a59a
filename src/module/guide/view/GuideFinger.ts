import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { SubView } from '#framework/view/base/SubView';

/** Units per second. */
const SPEED = 2000;
const POKE_DISTANCE = 30;
const RADIANS = Math.PI / 180;

/** Angle of the hand. It points up from below the target, but down from above at the lower edge of the screen. */
export function fingerTurn({ x, y }: Readonly<Point>): number {
  if (y > -250) return 335;
  return x > 600 ? 150 : 200;
}

/** The hand that flies to a step's target and pokes it. */
export class GuideFinger extends SubView {
  private readonly ui = this.parts({ node_shouzhi: Node, node_guangquan: Node });

  point(to: Readonly<Point>): void {
    const { node_shouzhi: hand, node_guangquan: ring } = this.ui;
    const turn = fingerTurn(to);
    const away = {
      x: to.x - POKE_DISTANCE * Math.sin(turn * RADIANS),
      y: to.y - POKE_DISTANCE * Math.cos(turn * RADIANS),
    };
    const seconds = Math.hypot(hand.x - to.x, hand.y - to.y) / SPEED;
    hand.active = true;
    ring.active = false;
    stopTweens(hand);
    const arrive = () => {
      ring.position = to;
      ring.active = true;
      const poke = tween(hand)
        .to(0.4, away, { easing: 'OutCirc' })
        .to(0.1, { x: to.x, y: to.y }, { easing: 'InCirc' });
      poke.repeatForever().start();
    };
    tween(hand).to(seconds, { x: to.x, y: to.y, angle: -turn }, { easing: 'OutCirc' }).call(arrive).start();
  }

  clear(): void {
    const { node_shouzhi: hand, node_guangquan: ring } = this.ui;
    stopTweens(hand);
    hand.active = false;
    ring.active = false;
  }
}
