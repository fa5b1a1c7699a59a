import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MagicalUpLevelSubViewItem } from '#module/magical/items/MagicalUpLevelSubViewItem';
import { group, itemCell, picture, pressable, share, skin, text } from '../component';

const SIZE = [share(4), 134] as const;
const CELL_SIDE = 116;

/** An item to feed to an artifact, with the chosen number at its upper left and a minus button at its upper right. */
export const feedCell = (): NodeSpec => ({
  name: 'food',
  size: SIZE,
  parts: [use(MagicalUpLevelSubViewItem), use(GameButton)],
  children: [
    itemCell('cell', { side: CELL_SIDE, y: -4 }),
    picture('lockImg', 'kit/lock', { size: [44, 44], y: 2, active: false }),
    skin('chosen', 'tag_2', {
      size: [52, 36],
      x: 20 - CELL_SIDE / 2,
      y: CELL_SIDE / 2 - 12,
      active: false,
      children: [text('chooseNum', '', { size: [44, 30], fontSize: 22, color: '#ffffff', shadow: true })],
    }),
    group(
      'minusBtn',
      { size: [76, 76], x: CELL_SIDE / 2 - 14, y: CELL_SIDE / 2 - 18, active: false, parts: pressable() },
      [
        skin('minusPlate', 'btn_coral_small', {
          size: [46, 46],
          y: 4,
          children: [picture('minusMark', 'kit/veil', { size: [20, 6], y: 2, color: '#ffffff' })],
        }),
      ],
    ),
  ],
});
