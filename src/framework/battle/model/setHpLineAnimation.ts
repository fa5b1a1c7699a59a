import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

/** Seconds for which the eye may see what was lost, and in which it then runs off. */
const SEEN = 0.2;
const RUN = 0.35;
const GROW = 0.2;

/**
 * Brings a bar and the one behind it to a width. What is lost shows behind for a moment; what is won grows. The answer
 * is to be handed in the next time, or stopped.
 */
export function setHpLineAnimation(
  bar: Node,
  trailingBar: Node,
  width: number,
  previousTween?: Tween,
  pace?: Pace,
): Tween {
  previousTween?.stop();
  if (width >= bar.width) {
    trailingBar.width = width;
    return tween(bar, pace).to(GROW, { width }).start();
  }
  if (trailingBar.width < bar.width) trailingBar.width = bar.width;
  bar.width = width;
  return tween(trailingBar, pace).delay(SEEN).to(RUN, { width }, { easing: 'InQuad' }).start();
}
