import type { Node } from '../scene/Node';
import { type Tween, tween } from './Tween';

/**
 * An unstarted tween that shakes a node up and down around where it stands now: `count` swings of the given height,
 * each smaller than the one before by the factor `decay`.
 */
export function shake(
  node: Node,
  seconds: number,
  height: number,
  count: number,
  decay: number,
): Tween<Node> {
  const rest = node.y;
  const swing = seconds / count;
  const motion = tween(node).to(swing * 0.25, { y: rest + height });
  for (let i = 0, part = 1; i < count; i++) {
    motion.to(swing * 0.25, { y: rest + height * part }).to(swing * 0.5, { y: rest - height * part });
    part /= decay;
    motion.to(swing * 0.5, { y: rest + height * part });
  }
  return motion.to(swing * 0.25, { y: rest });
}
