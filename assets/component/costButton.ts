import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { PriceTag, TAG_GAP } from '#component/button/PriceTag';
import { type NodeSpec, use } from '#engine/prefab/build';
import { type ButtonOptions, button, look, number, picture, row, skin } from '../kit';

/** The lip at a button's lower edge is no part of its face. */
const FACE_Y = 3;
/** From the upper edge down to the middle of the price. */
const COST_TOP = 22;

export interface CostButtonOptions extends ButtonOptions {
  /** So many things stand side by side, where a step takes several and there is room for them. */
  things?: number;
}

/** One thing of a price. */
const tag = (iconSize: number): NodeSpec => ({
  ...row('costTag', { size: [0, 32], gap: TAG_GAP, hugs: true, active: false }, [
    picture('costIcon', '', { size: [iconSize, iconSize] }),
    number('costNum', { fontSize: 22, color: look.ink }),
  ]),
  parts: [use(PriceTag)],
});

/**
 * A button with a price above its words. Its code sets `cost` on the `ColorCostBtnComponent`, or `costs` where a step
 * may take several things.
 */
export function costButton(
  name: string,
  words: string,
  { things = 1, ...options }: CostButtonOptions = {},
): NodeSpec {
  const [width, height] = options.size ?? [254, 84];
  const y = height / 2 - COST_TOP - FACE_Y;
  const plate = skin('costBg', 'price', { size: [Math.min(138, width - 28), 32], y, active: false });
  const tags = Array.from({ length: things }, () => tag(things > 1 ? 26 : 30));
  const line = row('costNode', { size: [width, 32], y, gap: 10, active: false }, tags);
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
