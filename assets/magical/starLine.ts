import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MagicalUpStarSubViewAttrItem } from '#module/magical/items/MagicalUpStarSubViewAttrItem';
import { INNER, picture, share, skin, text } from '../component';

const SIZE = [share(4), 122] as const;

/** One of an artifact's four random attributes, on the page that raises its stars. */
export const starLine = (place: number): NodeSpec => ({
  name: `attrItem${place}`,
  size: SIZE,
  x: (place - 0.5) * (SIZE[0] + 12) - 6 - INNER / 2,
  parts: [use(MagicalUpStarSubViewAttrItem), use(GameButton)],
  children: [
    skin('attrBg', 'card_light', { size: SIZE }),
    picture('attrIcon', '', { size: [48, 48], y: 20 }),
    text('attrName', '', { size: [SIZE[0] - 16, 50], y: -34, fontSize: 20, lineHeight: 22 }),
    picture('activedLine', 'kit/star_on', {
      size: [34, 34],
      x: SIZE[0] / 2 - 20,
      y: SIZE[1] / 2 - 18,
      active: false,
    }),
    skin('canUpEffect', 'select', {
      size: [SIZE[0] + 8, SIZE[1] + 8],
      y: 1,
      active: false,
      children: [
        picture('upMark', 'kit/arrow_up', { size: [30, 30], x: SIZE[0] / 2 - 16, y: SIZE[1] / 2 - 14 }),
      ],
    }),
  ],
});
