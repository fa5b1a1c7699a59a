import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { link, type NodeSpec } from '#engine/prefab/build';
import { GameSprite } from '#extension/game/GameSprite';
import { MathLabel } from '#framework/view/text/MathLabel';
import { type ButtonOptions, button, look, number, picture, row, skin } from '../kit';

/** The lip at a button's lower edge is no part of its face. */
const FACE_Y = 3;
const COST_Y = 20;

/** Behind the price. */
const plates = {
  gold: 'tag_7',
  blue: 'tag_3',
  green: 'tag_2',
  purple: 'tag_4',
  coral: 'tag_6',
  grey: 'tag_1',
} as const;

/** A button with a price above its words. Its code sets `cost` on the `ColorCostBtnComponent`. */
export function costButton(name: string, words: string, options: ButtonOptions = {}): NodeSpec {
  const icon = picture('costIcon', '', { size: [30, 30] });
  const num = number('costNum', { fontSize: 22, color: look.ink });
  const plate = skin('costBg', plates[options.kind ?? 'blue'], {
    size: [138, 32],
    y: COST_Y,
    opacity: 150,
    active: false,
  });
  const line = row('costNode', { size: [190, 32], y: COST_Y, gap: 4, active: false }, [icon, num]);
  const made = button(name, words, { fontSize: 28, ...options, component: ColorCostBtnComponent });
  const settings: Partial<ColorCostBtnComponent> = {
    costNode: link(line),
    costIcon: link(icon, GameSprite),
    costNum: link(num, MathLabel),
    costBg: link(plate, GameSprite),
  };
  const [main, ...others] = made.parts ?? [];
  const [back, ...face] = made.children ?? [];
  for (const part of face) if (part) part.y = 0;
  return {
    ...made,
    parts: [{ ...main, settings: { ...main.settings, ...settings } }, ...others],
    children: [back, { name: 'face', y: FACE_Y, children: [plate, line, ...face] }],
  };
}
