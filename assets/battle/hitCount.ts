import type { NodeSpec } from '#engine/prefab/build';
import { caption, group } from '../kit';
import type { Place } from '../kit/place';

/** The counter of a skill's hits: it pulses in the sky, over the banners of skills. */
export function hitCount(top: number): { label: NodeSpec; node: NodeSpec; place: Place } {
  const label = caption('hit_label', '', { fontSize: 42, color: '#ffe14d', outline: 4 });
  const node = group('hit_node', {}, [label]);
  return { label, node, place: { top, center: [0, undefined], size: [200, 70] } };
}
