import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { BtnFuncCompoment } from '#framework/view/widget/BtnFuncCompoment';
import { at, caption, type Place, picture, pressable, skin } from '../kit';
import { shows } from './shows';

/** Minimum size at which the ground is drawn, as its rounded borders take most of it. Smaller heads scale it down. */
const MIN_GROUND_SIDE = 84;
/** Minimum size of a head with its level. On smaller ones the level would hide the face. */
const MIN_SIDE_WITH_LEVEL = 64;

/** A player's picture and level. A tap opens the player's card. Its `PlayerHeadDataComponent` takes the record. */
export function playerHead(name = 'playerHead', place: Place = {}): NodeSpec {
  const [side] = place.size ?? [92];
  const drawn = Math.max(side, MIN_GROUND_SIDE);
  const level = caption('headLevel', '', {
    size: [side, 26],
    y: 13 - side / 2,
    fontSize: 20,
    active: side >= MIN_SIDE_WITH_LEVEL,
  });
  return {
    name,
    ...at({ ...place, size: [side, side] }),
    parts: [use(PlayerHeadDataComponent), ...pressable(), use(BtnFuncCompoment, { func: 'showDetail' })],
    children: [
      skin('headGround', 'cell_4', { size: [drawn, drawn], scale: side / drawn }),
      picture('headPicture', '', {
        size: [side * 0.72, side * 0.72],
        y: side * 0.05,
        parts: [shows('avatar')],
      }),
      withParts(level, shows('level')),
    ],
  };
}
