import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { BtnFuncCompoment } from '#framework/view/widget/BtnFuncCompoment';
import { at, caption, type Place, picture, pressable, skin } from '../kit';
import { shows } from './shows';

/** Its ground has rounded borders: drawn smaller, only they would be left. */
const LEAST_GROUND = 84;
/** On a smaller one the level would hide the face. */
const LEAST_WITH_LEVEL = 64;

/** A player's head: picture and level, and a tap opens the player's card. Its `PlayerHeadDataComponent` takes the record. */
export function playerHead(name = 'playerHead', place: Place = {}): NodeSpec {
  const [side] = place.size ?? [92];
  const drawn = Math.max(side, LEAST_GROUND);
  const level = caption('headLevel', '', {
    size: [side, 26],
    y: 13 - side / 2,
    fontSize: 20,
    active: side >= LEAST_WITH_LEVEL,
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
      { ...level, parts: [...(level.parts ?? []), shows('level')] },
    ],
  };
}
