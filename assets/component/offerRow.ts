import { OfferRow } from '#component/ui/row/OfferRow';
import { type NodeSpec, use } from '#engine/prefab/build';
import { INNER, list, look, picture, skin, text } from '../kit';
import { costButton } from './costButton';
import { itemCell } from './itemCell';

const HEIGHT = 160;
const CELL_SIDE = 88;
const CELL_GAP = 8;
const BUTTON_WIDTH = 148;

/** An offer or a goal of an activity. Its `OfferRow` takes an `OfferRowData`. */
export function offerRow(name: string, width = INNER): NodeSpec {
  const half = width / 2;
  const room = 4 * CELL_SIDE + 3 * CELL_GAP;
  const right = half - BUTTON_WIDTH / 2 - 16;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(OfferRow)],
    children: [
      skin('offerGround', 'card', { size: [width, HEIGHT] }),
      text('offerTitle', '', {
        size: [width - 220, 36],
        x: 18 - half,
        y: 55,
        align: 'left',
      }),
      text('offerNote', '', {
        size: [170, 30],
        x: half - 18,
        y: 55,
        align: 'right',
        fontSize: 20,
        color: look.quiet,
      }),
      list('offerRewards', {
        size: [room + 8, CELL_SIDE + 8],
        x: 12 - half + (room + 8) / 2,
        y: -18,
        horizontal: true,
        gap: CELL_GAP,
        padding: [4, 4, 4, 4],
        cell: itemCell('offerReward', { side: CELL_SIDE, tappable: true }),
      }),
      costButton('offerButton', '', {
        kind: 'blue',
        size: [BUTTON_WIDTH, 80],
        x: right,
        y: -18,
        fontSize: 26,
      }),
      picture('offerTick', 'kit/tick', { x: right, y: -18, active: false }),
    ],
  };
}
