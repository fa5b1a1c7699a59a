import { type NodeSpec, use } from '#engine/prefab/build';
import { TakesStage } from '#framework/view/widget/TakesStage';
import { skin } from './picture';
import type { Place } from './place';
import { caption } from './text';

const WORDS = '点击空白区域关闭';
const FOOT = 230;

/**
 * Tells that a tap beside the content closes the screen. Code that writes the words finds them as `lb_close`.
 *
 * On a screen that fills the window it stands at the foot, and the screen is a moment: panels and the bottom menu below
 * it step aside. With a place, or in a column, it stands there on a plate of its own.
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
    parts: [use(TakesStage)],
    children: [caption('lb_close', words, { ...style, center: [0, undefined], bottom: 46, size: [600, 36] })],
  };
}
