import { TaskRow } from '#component/ui/row/TaskRow';
import { type NodeSpec, use } from '#engine/prefab/build';
import { button, INNER, look, picture, skin, text } from '../kit';
import { valueBar } from './bars';
import { itemCell } from './itemCell';

const HEIGHT = 124;
const CELL_SIDE = 96;
const BUTTON_WIDTH = 132;

/** A task, an offer or a reward in a list. Its `TaskRow` takes a `TaskRowData`. */
export function taskRow(name: string, width = INNER): NodeSpec {
  const left = 18 + CELL_SIDE + 20;
  const room = width - left - BUTTON_WIDTH - 16 - 12;
  const x = left - width / 2;
  const right = (width - BUTTON_WIDTH) / 2 - 16;
  const cellX = 18 + CELL_SIDE / 2 - width / 2;
  const line = { size: [room, 30], x, y: -27, align: 'left' } as const;
  const bar = valueBar('rowBar', { size: [room, 28], x: x + room / 2, y: -30, fillName: 'rowFill' });
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(TaskRow)],
    children: [
      skin('rowGround', 'card', { size: [width, HEIGHT] }),
      itemCell('rowCell', { side: CELL_SIDE, x: cellX, tappable: true }),
      picture('rowLock', 'kit/lock', { size: [72, 72], x: cellX, active: false }),
      text('rowWords', '', { size: [room, 60], x, align: 'left', lineHeight: 29 }),
      text('rowNote', '', { ...line, fontSize: look.type.small, color: look.quiet }),
      bar,
      button('rowButton', '', {
        kind: 'blue',
        size: [BUTTON_WIDTH, 80],
        x: right,
        fontSize: 26,
      }),
      picture('rowTick', 'kit/tick', { x: right, active: false }),
      text('rowCondition', '', { size: [BUTTON_WIDTH + 12, 76], x: right, fontSize: 22, color: look.quiet }),
    ],
  };
}
