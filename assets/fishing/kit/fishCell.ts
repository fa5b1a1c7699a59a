import { type ComponentSpec, type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import { GameSprite } from '#extension/game/GameSprite';
import { FishIconItemComponent } from '#module/fishing/component/FishIconItemComponent';
import { at, caption, type Place, picture, text } from '../../component';

export interface FishCellOptions extends Place {
  /** Width and height; 112 by default. */
  side?: number;
  /** Writes the name below the cell, outside of its size: in dark colours, or in light ones on scenes and veils. */
  named?: boolean | 'light';
  parts?: readonly ComponentSpec[];
  children?: NodeSpec['children'];
}

/**
 * A kind of fish on the colour of its quality. Code sets `code` of the `FishIconItemComponent`, which also fills the
 * labels `label_name` and `label_desc` where the prefab has them.
 */
export function fishCell(name: string, options: FishCellOptions = {}): NodeSpec {
  const { side = 112, named = false, parts = [], children = [], ...place } = options;
  const size = [side, side] as const;
  const iconSide = side * 0.68;
  const makeName = named === 'light' ? caption : text;
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(FishIconItemComponent, { isOnPaper: named !== 'light' }), ...parts],
    children: [
      { name: 'image_color', size, parts: [use(GameSprite, { type: SpriteType.Sliced })] },
      picture('image_icon', '', { size: [iconSide, iconSide], y: side * 0.01 }),
      // Outside of the cell's size.
      named !== false && {
        name: 'namePlace',
        y: -side / 2 - 25,
        children: [makeName('label_name', '', { size: [side + 22, 44], fontSize: 22, lineHeight: 22 })],
      },
      ...children,
    ],
  };
}
