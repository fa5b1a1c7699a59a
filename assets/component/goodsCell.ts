import { GoodsCell } from '#component/ui/row/GoodsCell';
import { type NodeSpec, use } from '#engine/prefab/build';
import { caption, look, picture, share, skin, text } from '../kit';
import { costButton } from './costButton';
import { itemCell } from './itemCell';
import { timer } from './timer';

const SIZE = [share(3), 276] as const;
const CELL_Y = 40;

/** Something for sale, three in a row. Its `GoodsCell` takes a `GoodsCellData`. */
export function goodsCell(name: string): NodeSpec {
  const line = { size: [SIZE[0] - 16, 28], y: -33, fontSize: 20 } as const;
  const discount = caption('goodsDiscount', '', {
    size: [62, 32],
    fontSize: 22,
    outline: false,
    color: look.paper,
  });
  return {
    name,
    size: SIZE,
    parts: [use(GoodsCell)],
    children: [
      skin('goodsGround', 'card', { size: SIZE }),
      picture('goodsGlow', 'kit/glow', { size: [190, 190], y: CELL_Y, opacity: 190, active: false }),
      text('goodsName', '', { size: [SIZE[0] - 16, 32], y: 114, fontSize: 22 }),
      itemCell('goodsCell', { side: 104, y: CELL_Y, tappable: true }),
      picture('goodsLock', 'kit/lock', { size: [72, 72], y: CELL_Y, active: false }),
      text('goodsNote', '', { ...line, color: look.quiet }),
      timer('goodsTime', { ...line, color: look.lack }),
      skin('goodsTag', 'tag_6', {
        size: [68, 38],
        x: -57,
        y: 75,
        angle: 8,
        active: false,
        children: [discount],
      }),
      costButton('goodsButton', '', { kind: 'gold', size: [SIZE[0] - 24, 80], y: -90, fontSize: 26 }),
    ],
  };
}
