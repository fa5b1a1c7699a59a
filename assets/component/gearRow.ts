import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { button, INNER, look, picture, rows, skin, text } from '../kit';
import { attrRow } from './attrRow';
import { itemCell } from './itemCell';

const HEIGHT = 156;
const LEFT = 146 - INNER / 2;
const ROOM = 290;

/** A toy or an artifact with the best of what it gives, and a button. */
export function gearRow(name: string, component: ComponentClass, words: string): NodeSpec {
  return skin(name, 'card', {
    size: [INNER, HEIGHT],
    parts: [use(component)],
    children: [
      itemCell('cell', { side: 112, x: 74 - INNER / 2, y: 1 }),
      picture('lockImg', 'kit/lock', { size: [40, 40], x: 112 - INNER / 2, y: -34, active: false }),
      text('itemName', '', {
        size: [ROOM, 36],
        x: LEFT,
        y: 50,
        anchor: [0, 0.5],
        align: 'left',
        fontSize: 26,
      }),
      rows('attrList', {
        cell: attrRow('attr', ROOM, 0.52),
        gap: -10,
        justify: 'center',
        size: [ROOM, 108],
        x: LEFT + ROOM / 2,
        y: -22,
      }),
      text('descTxt', '', {
        size: [ROOM, 84],
        x: LEFT,
        y: -20,
        anchor: [0, 0.5],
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
