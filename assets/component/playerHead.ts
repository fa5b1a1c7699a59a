import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { BtnFuncCompoment } from '#framework/view/widget/BtnFuncCompoment';
import { at, caption, type Place, picture, pressable, skin } from '../kit';
import { shows } from './shows';

/** A player's head: picture and level, and a tap opens the player's card. Its `PlayerHeadDataComponent` takes the record. */
export function playerHead(name = 'playerHead', place: Place = {}): NodeSpec {
  const [side] = place.size ?? [92];
  const level = caption('headLevel', '', { size: [side, 26], y: 13 - side / 2, fontSize: 20 });
  return {
    name,
    ...at({ ...place, size: [side, side] }),
    parts: [use(PlayerHeadDataComponent), ...pressable(), use(BtnFuncCompoment, { func: 'showDetail' })],
    children: [
      skin('headGround', 'cell_4', { size: [side, side] }),
      picture('headPicture', '', {
        size: [side * 0.72, side * 0.72],
        y: side * 0.05,
        parts: [shows('avatar')],
      }),
      { ...level, parts: [...(level.parts ?? []), shows('level')] },
    ],
  };
}
