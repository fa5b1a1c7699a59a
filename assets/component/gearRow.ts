import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { button, INNER, look, picture, rows, skin, text } from '../kit';
import { attrRow } from './attrRow';
import { itemCell } from './itemCell';

const HEIGHT = 156;
const TEXT_X = 146 - INNER / 2;
const TEXT_WIDTH = 290;

/** A toy or an artifact with its best attributes, and a button. */
export function gearRow(name: string, component: ComponentClass, words: string): NodeSpec {
  return skin(name, 'card', {
    size: [INNER, HEIGHT],
    parts: [use(component)],
    children: [
      itemCell('cell', { side: 112, x: 74 - INNER / 2, y: 1 }),
      picture('lockImg', 'kit/lock', { size: [40, 40], x: 112 - INNER / 2, y: -34, active: false }),
      text('itemName', '', {
        size: [TEXT_WIDTH, 36],
        x: TEXT_X,
        y: 50,
        align: 'left',
        fontSize: 26,
      }),
      rows('attrList', {
        cell: attrRow('attr', TEXT_WIDTH, 0.52),
        gap: -10,
        justify: 'center',
        size: [TEXT_WIDTH, 108],
        x: TEXT_X + TEXT_WIDTH / 2,
        y: -22,
      }),
      text('descTxt', '', {
        size: [TEXT_WIDTH, 84],
        x: TEXT_X,
        y: -20,
        align: 'left',
        active: false,
        fontSize: 22,
        lineHeight: 28,
        color: look.quiet,
      }),
      button('selectBtn', words, { kind: 'gold', size: [132, 80], right: 14, fontSize: 26 }),
    ],
  });
}
