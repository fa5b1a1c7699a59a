import { type Pace, type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';

/** Seconds until the trailing bar starts to shrink. */
const TRAIL_DELAY = 0.2;
const SHRINK_TIME = 0.35;
const GROW_TIME = 0.2;

/**
 * Animates a life bar, and the trailing bar behind it, to a new width. Lost life stays visible in the trailing bar for
 * a moment. Pass the returned tween to the next call, or stop it.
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
    return tween(bar, pace).to(GROW_TIME, { width }).start();
  }
  if (trailingBar.width < bar.width) trailingBar.width = bar.width;
  bar.width = width;
  return tween(trailingBar, pace).delay(TRAIL_DELAY).to(SHRINK_TIME, { width }, { easing: 'InQuad' }).start();
}
