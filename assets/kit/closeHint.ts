import { type NodeSpec, use } from '#engine/prefab/build';
import { TakesStage } from '#framework/view/widget/TakesStage';
import { skin } from './picture';
import type { Place } from './place';
import { caption } from './text';

const WORDS = '点击空白区域关闭';
const FOOT_HEIGHT = 230;

/**
 * Tells the player that a tap outside the content closes the screen. Its label is `lb_close`.
 *
 * By default it stands at the window's lower edge, and panels and the bottom menu behind the screen fade while it
 * shows. With a place it stands there, on a plate of its own.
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
    size: [720, FOOT_HEIGHT],
    widget: { left: 0, right: 0, bottom: 0 },
    parts: [use(TakesStage)],
    children: [caption('lb_close', words, { ...style, center: [0, undefined], bottom: 46, size: [600, 36] })],
  };
}
