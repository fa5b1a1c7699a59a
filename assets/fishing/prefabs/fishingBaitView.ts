/*
 * A panel for changing the bait, as high as its list of baits needs. Each row has the item, its
 * words and number, and a button or a tick.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import { FishingBaitItemComponent } from '#module/fishing/component/FishingBaitItemComponent';
import { button, hugPanel, itemCell, look, picture, rows, skin, text } from '../../component';

const [WIDTH, HEIGHT] = [556, 132];
/**
 * 278 - 82 = 196, so a button of 132 ends 16 inside the row. Number, button and tick share this
 * centre.
 */
const BUTTON_X = WIDTH / 2 - 82;
/**
 * Text starts 142 from the left, 18 after the cell, and its 252 end 14 before the button.
 */
const words = { x: 142 - WIDTH / 2, align: 'left' } as const;

/**
 * The tick lies in the button's place and starts inactive.
 */
const bait: NodeSpec = {
  name: 'bait',
  size: [WIDTH, HEIGHT],
  parts: [use(FishingBaitItemComponent)],
  children: [
    skin('ground', 'card', { size: [WIDTH, HEIGHT] }),
    itemCell('cell', { side: 104, x: 72 - WIDTH / 2, tappable: true }),
    text('lb_name', '', { ...words, size: [252, 38], y: 22, fontSize: 28 }),
    text('lb_desc', '', {
      ...words,
      size: [252, 54],
      y: -22,
      fontSize: 20,
      lineHeight: 26,
      color: look.quiet,
    }),
    text('lb_num', '', { size: [132, 32], x: BUTTON_X, y: 40 }),
    button('btn_use', '使用', { size: [132, 76], x: BUTTON_X, y: -18, fontSize: 26 }),
    picture('used', 'kit/tick', { x: BUTTON_X, y: -16, active: false }),
  ],
};

export default hugPanel('fishingBaitView', { width: 620, title: '更换鱼饵' }, [
  rows('list_bait', { cell: bait, gap: 14, size: [WIDTH, 0], hugs: true }),
]);
