import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { BtnFuncCompoment } from '#framework/view/widget/BtnFuncCompoment';
import { at, caption, INNER, look, type Place, picture, pressable, skin, text } from '../kit';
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

const HEIGHT = 108;

/**
 * A player in a ranking, the own row on gold: place or medal, head, name over a quiet line, value. The list's own cell
 * fills `rank_img`, `rankTxt`, `playerHead`, `playerName`, `server_num`, `keyTxt` and `valueTxt`.
 */
export function rankRow(name: string, isOwn = false, width = INNER): NodeSpec {
  const half = width / 2;
  const left = { size: [width - 350, 34], x: 184 - half, anchor: [0, 0.5], align: 'left' } as const;
  const right = { size: [140, 34], x: half - 20, anchor: [1, 0.5], align: 'right' } as const;
  return {
    name,
    size: [width, HEIGHT],
    children: [
      skin('itemBg', isOwn ? 'card_gold' : 'card', { size: [width, HEIGHT] }),
      picture('rank_img', '', { size: [64, 64], x: 46 - half }),
      text('rankTxt', '', { size: [64, 44], x: 46 - half, fontSize: 30 }),
      playerHead('playerHead', { x: 130 - half, size: [80, 80] }),
      text('playerName', '', { ...left, y: 16 }),
      text('server_num', '', { ...left, y: -18, fontSize: 20, color: look.quiet }),
      text('keyTxt', '', { ...right, y: 18, fontSize: 20, color: look.quiet }),
      text('valueTxt', '', { ...right, y: -14 }),
    ],
  };
}
