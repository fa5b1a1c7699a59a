import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { PriceTag, TAG_GAP } from '#component/button/PriceTag';
import { type NodeSpec, use } from '#engine/prefab/build';
import { type ButtonOptions, button, look, number, picture, row, skin } from '../kit';

/** Offset of a button's face from the button's centre: the lip at the lower edge isn't part of the face. */
const FACE_Y = 3;
/** Distance from the button's upper edge to the middle of the price. */
const COST_TOP = 22;

export interface CostButtonOptions extends ButtonOptions {
  /** Maximum number of items in the price that show side by side. */
  things?: number;
}

/** One item of a price: its picture and its amount. */
const tag = (iconSize: number): NodeSpec =>
  row('costTag', { size: [0, 32], gap: TAG_GAP, hugs: true, active: false, parts: [use(PriceTag)] }, [
    picture('costIcon', '', { size: [iconSize, iconSize] }),
    number('costNum', { fontSize: 22, color: look.ink }),
  ]);

/**
 * A button with a price above its words. Code sets `cost` of the `ColorCostBtnComponent`, or `costs` for a price of
 * several items.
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
