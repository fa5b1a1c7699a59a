import type { NodeSpec } from '#engine/prefab/build';
import { INNER, look, picture, playerHead, skin, text } from '../component';

/** A member of a guild at war: number, head, name and strength. `more`: further parts of the row. */
export function fighter(name: string, height: number, y: number, more: NodeSpec['children'] = []): NodeSpec {
  const half = INNER / 2;
  return {
    name,
    size: [INNER, height],
    children: [
      skin('itemBg', 'card', { size: [INNER, height] }),
      text('order_lb', '', { size: [52, 40], x: 34 - half, fontSize: 28, color: look.quiet }),
      playerHead('playerHead', { size: [88, 88], x: 110 - half }),
      text('name_lb', '', { align: 'left', size: [200, 36], x: 170 - half, y, fontSize: 24 }),
      picture('fightIcon', 'icon/flexed-biceps', { size: [26, 26], x: 392 - half, y }),
      text('fightcap_lb', '', {
        align: 'left',
        size: [106, 32],
        x: 410 - half,
        y,
        fontSize: 22,
        color: look.quiet,
      }),
      ...more,
    ],
  };
}
