import { LetterRow } from '#component/ui/row/LetterRow';
import { type NodeSpec, use } from '#engine/prefab/build';
import { INNER, look, picture, rows, skin, text } from '../kit';
import { itemCell } from './itemCell';

const HEIGHT = 142;
const TEXT_LEFT = 108;
const STATUS_WIDTH = 132;

/** A letter in a mailbox. Its `LetterRow` takes a `LetterRowData`. */
export function letterRow(name: string, width = INNER): NodeSpec {
  const half = width / 2;
  const room = width - TEXT_LEFT - 16;
  const left = { x: TEXT_LEFT - half, align: 'left' } as const;
  const right = {
    x: half - 16,
    anchor: [1, 0.5],
    align: 'right',
    size: [STATUS_WIDTH, 28],
    fontSize: 20,
  } as const;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(LetterRow)],
    children: [
      skin('letterGround', 'card', { size: [width, HEIGHT] }),
      picture('icon', '', { size: [76, 76], x: 58 - half }),
      picture('letterDot', 'kit/dot', { x: 92 - half, y: 30 }),
      text('lb_title', '', { ...left, size: [room - STATUS_WIDTH - 8, 34], y: 46, fontSize: 25 }),
      text('lb_content', '', {
        ...left,
        size: [room - STATUS_WIDTH - 8, 64],
        y: -16,
        fontSize: 22,
        lineHeight: 30,
        valign: 'top',
        color: look.quiet,
      }),
      rows('reward_gp', {
        cell: itemCell('gift', { side: 70 }),
        horizontal: true,
        gap: 8,
        x: TEXT_LEFT - half,
        y: -18,
        anchor: [0, 0.5],
        size: [382, 74],
      }),
      text('lb_status', '', { ...right, y: 46 }),
      text('lb_time', '', { ...right, y: -44, color: look.quiet }),
    ],
  };
}
