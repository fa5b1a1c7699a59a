import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { attrRow, button, INNER, itemCell, look, rows, skin, text } from '../component';

const HEIGHT = 132;
const TEXT_LEFT = 132 - INNER / 2;
/** Width that an attribute keeps for its icon, which doesn't show here. The names move left by it. */
const ICON_WIDTH = 40;

/** A rune with its attributes, and optionally a button. */
export function runeRow(name: string, component: ComponentClass, hasButton = false): NodeSpec {
  const room = hasButton ? 316 : 456;
  return skin(name, 'card', {
    size: [INNER, HEIGHT],
    parts: [use(component)],
    children: [
      itemCell('cell', { side: 100, x: 68 - INNER / 2, y: 1 }),
      text('runeName', '', {
        size: [room - 126, 36],
        x: TEXT_LEFT,
        y: 36,
        align: 'left',
        fontSize: 26,
      }),
      hasButton &&
        text('runeNum', '', {
          size: [116, 32],
          x: TEXT_LEFT + room,
          y: 36,
          align: 'right',
          fontSize: 20,
          color: look.quiet,
        }),
      rows('attrList', {
        cell: attrRow('attr', room + ICON_WIDTH),
        gap: -6,
        justify: 'center',
        size: [room + ICON_WIDTH, 86],
        x: TEXT_LEFT + (room - ICON_WIDTH) / 2,
        y: -22,
      }),
      hasButton && button('btn', '穿 戴', { kind: 'gold', size: [132, 80], right: 16, fontSize: 26 }),
    ],
  });
}
