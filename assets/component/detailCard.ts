import { DetailCard } from '#component/ui/row/DetailCard';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { button, card, centred, INNER, look, type Place, text } from '../kit';
import { itemCell } from './itemCell';

const CELL_SIDE = 132;

export interface DetailCardOptions extends Place {
  /** Name of the list above, which takes the card's room while nothing is chosen. It needs a `bottom`. */
  list?: string;
}

/**
 * The chosen item and what can be done with it: `action` is the text of a gold button named `btn_use`, or a node of the
 * screen's own. Its `DetailCard` takes a `DetailCardData`, or nothing.
 */
export function detailCard(name: string, options: DetailCardOptions, action?: string | NodeSpec): NodeSpec {
  const { list, ...place } = options;
  const [width, height] = place.size ?? [INNER, 188];
  const left = 20 + CELL_SIDE + 16;
  const room = width - left - 20;
  const x = left - width / 2;
  const parts = [use(DetailCard, list === undefined ? {} : { list: link(list) })];
  const where: Place = { bottom: 32, ...centred(place), size: [width, height], active: false };
  return card(name, { ...where, parts }, [
    itemCell('cardCell', { side: CELL_SIDE, x: 20 + CELL_SIDE / 2 - width / 2, tappable: true }),
    text('cardName', '', { size: [room - 110, 38], x, y: 60, align: 'left', fontSize: 28 }),
    text('cardCount', '', {
      size: [104, 34],
      x: width / 2 - 24,
      y: 60,
      align: 'right',
      color: look.quiet,
    }),
    text('cardDesc', '', {
      size: [action ? room - 172 : room, 100],
      x,
      y: -22,
      align: 'left',
      fontSize: 22,
      lineHeight: 31,
      valign: 'top',
    }),
    typeof action === 'string'
      ? button('btn_use', action, { kind: 'gold', size: [160, 84], right: 20, bottom: 18 })
      : action,
  ]);
}
