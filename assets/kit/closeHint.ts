import type { NodeSpec } from '#engine/prefab/build';
import { picture, skin } from './picture';
import type { Place } from './place';
import { caption } from './text';

const WORDS = '点击空白区域关闭';
const FOOT = 230;
/** Below a home bar too. */
const DEEPER = 120;

/**
 * Tells that a tap beside the content closes the screen. Code that writes the words finds them as `lb_close`.
 *
 * On a screen that fills the window it stands at the foot, on a dark that hides the bottom menu. With a place, or in a
 * column, it stands there on a plate of its own.
 */
export function closeHint(name: string, place: Place | 'foot' = 'foot', words = WORDS): NodeSpec {
  const style = { fontSize: 24, color: '#e6ebf2' };
  if (place !== 'foot') {
    const size = [380, 48] as const;
    const label = caption('lb_close', words, { ...style, size: [size[0] - 40, 36] });
    return skin(name, 'toast', { size, ...place, children: [label] });
  }
  return {
    name,
    size: [720, FOOT],
    widget: { left: 0, right: 0, bottom: 0 },
    children: [
      picture('closeFoot', 'kit/shadow_foot', { top: 0, left: 0, right: 0, bottom: -DEEPER }),
      caption('lb_close', words, { ...style, center: [0, undefined], bottom: 46, size: [600, 36] }),
    ],
  };
}
