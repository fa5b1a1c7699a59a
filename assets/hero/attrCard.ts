import type { NodeSpec } from '#engine/prefab/build';
import { attrRow, card, INNER, type Place, rows } from '../component';

const HEIGHT = 184;

/** A card with attributes in two columns. `head`: the page's own parts above them. */
export function attrCard(list: string, place: Place, head: NodeSpec['children']): NodeSpec {
  return card('attrCard', { ...place, size: [INNER, HEIGHT] }, [
    ...(head ?? []),
    rows(list, {
      cell: attrRow('attr', 262),
      grid: true,
      gap: [36, 0],
      justify: 'start',
      size: [560, 96],
      center: [0, undefined],
      bottom: 14,
    }),
  ]);
}
