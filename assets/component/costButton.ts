import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { NodeSpec } from '#engine/prefab/build';
import { type ButtonOptions, button, look, number, picture, row, skin } from '../kit';

/** The lip at a button's lower edge is no part of its face. */
const FACE_Y = 3;
/** From the upper edge down to the middle of the price. */
const COST_TOP = 22;

/** A button with a price above its words. Its code sets `cost` on the `ColorCostBtnComponent`. */
export function costButton(name: string, words: string, options: ButtonOptions = {}): NodeSpec {
  const [width, height] = options.size ?? [254, 84];
  const y = height / 2 - COST_TOP - FACE_Y;
  const icon = picture('costIcon', '', { size: [30, 30] });
  const num = number('costNum', { fontSize: 22, color: look.ink });
  const plate = skin('costBg', 'price', { size: [Math.min(138, width - 28), 32], y, active: false });
  const line = row('costNode', { size: [190, 32], y, gap: 4, active: false }, [icon, num]);
  const made = button(name, words, {
    fontSize: 28,
    ...options,
    size: [width, height],
    component: ColorCostBtnComponent,
  });
  const [back, ...face] = made.children ?? [];
  for (const part of face) if (part) part.y = 0;
  return {
    ...made,
    children: [back, { name: 'face', y: FACE_Y, children: [plate, line, ...face] }],
  };
}
