import { GrayEffect } from '#engine/effects/GrayEffect';
import { type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import { GameSprite } from '#extension/game/GameSprite';
import { RuneBaseItemComp } from '#module/rune/items/RuneBaseItemComp';
import { caption, picture, pressable, skin } from '../component';

/** A slot with its rune, with a plus while it is free, or with the condition that unlocks it. */
export function runeSlot(name: string, side: number): NodeSpec {
  const size = [side, side] as const;
  return {
    name,
    size,
    parts: [...pressable(), use(RuneBaseItemComp)],
    children: [
      {
        name: 'face',
        size,
        parts: [use(GrayEffect, { enabled: false })],
        children: [{ name: 'ground', size, parts: [use(GameSprite, { type: SpriteType.Sliced })] }],
      },
      picture('icon', '', { size: [side * 0.68, side * 0.68] }),
      caption('level', '', {
        size: [side - 16, 26],
        x: side / 2 - 8,
        y: 20 - side / 2,
        fontSize: 22,
        align: 'right',
      }),
      caption('add', '+', { size: [50, 50], y: 2, fontSize: 40, active: false }),
      picture('lock', 'kit/lock', { size: [34, 34], active: false }),
      caption('lockText', '', { size: [side - 4, 28], y: 16 - side / 2, fontSize: 20, active: false }),
      skin('ring', 'select', { size: [side + 10, side + 10], opacity: 0 }),
    ],
  };
}
