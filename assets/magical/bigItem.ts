import { type NodeSpec, use } from '#engine/prefab/build';
import { MagicalBigItem } from '#module/magical/items/MagicalBigItem';
import { INNER, look, picture, skin, starRow, text } from '../component';
import { STAGE_HEIGHT } from './page';

const TEXT_LEFT = 24 - INNER / 2;

/** The artifact that is being trained, at the top of each page. */
export const bigItem = (): NodeSpec =>
  skin('magicalBigItem', 'stage', {
    top: 0,
    center: [0, undefined],
    size: [INNER, STAGE_HEIGHT],
    parts: [use(MagicalBigItem)],
    children: [
      picture('itemBg', 'kit/glow', { size: [250, 210], y: 6 }),
      picture('platform', 'kit/platform', { size: [220, 56], y: -54 }),
      picture('itemIcon', '', { size: [116, 116], y: 8 }),
      text('itemName', '', {
        size: [190, 64],
        x: TEXT_LEFT,
        y: 46,
        align: 'left',
        fontSize: 26,
      }),
      starRow('starNode', { x: TEXT_LEFT, y: -12, anchor: [0, 0.5], scale: 0.8, gap: -5 }),
      text('itemLevel', '', {
        size: [140, 40],
        x: INNER / 2 - 24,
        y: 52,
        align: 'right',
        fontSize: 30,
        color: look.ink,
      }),
    ],
  });
