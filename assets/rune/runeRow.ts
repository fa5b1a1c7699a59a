import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { attrRow, button, INNER, itemCell, look, rows, skin, text } from '../component';

const HEIGHT = 132;
const LEFT = 132 - INNER / 2;
/** These attributes show without their pictures, whose room lies left of the words. */
const NO_ICON = 40;

/** A rune with what it gives, and perhaps a button. */
export function runeRow(name: string, component: ComponentClass, hasButton = false): NodeSpec {
  const room = hasButton ? 316 : 456;
  return skin(name, 'card', {
    size: [INNER, HEIGHT],
    parts: [use(component)],
    children: [
      itemCell('cell', { side: 100, x: 68 - INNER / 2, y: 1 }),
      text('runeName', '', {
        size: [room - 126, 36],
        x: LEFT,
        y: 36,
        anchor: [0, 0.5],
        align: 'left',
        fontSize: 26,
      }),
      hasButton &&
        text('runeNum', '', {
          size: [116, 32],
          x: LEFT + room,
          y: 36,
          anchor: [1, 0.5],
          align: 'right',
          fontSize: 20,
          color: look.quiet,
        }),
      rows('attrList', {
        cell: attrRow('attr', room + NO_ICON),
        gap: -6,
        justify: 'center',
        size: [room + NO_ICON, 86],
        x: LEFT + (room - NO_ICON) / 2,
        y: -22,
      }),
      hasButton && button('btn', '穿 戴', { kind: 'gold', size: [132, 80], right: 16, fontSize: 26 }),
    ],
  });
}
