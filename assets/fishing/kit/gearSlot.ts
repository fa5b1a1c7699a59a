/*
 * Builds a slot for a piece of fishing tackle, with a sliced ground and an icon that scale with
 * its side.
 */
import { type ComponentSpec, type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import { GameSprite } from '#extension/game/GameSprite';
import { FishingEquipComponent } from '#module/fishing/component/FishingEquipComponent';
import { at, type Place, picture } from '../../component';

export interface GearSlotOptions extends Place {
  /** Width and height; 82 by default. */
  side?: number;
  /**
   * Further components for the root, placed after the slot's own.
   */
  parts?: readonly ComponentSpec[];
  /**
   * Drawn after ground and icon, so they lie on top.
   */
  children?: NodeSpec['children'];
}

/** A piece of tackle. Code sets `data` of the `FishingEquipComponent` to the piece's code. */
export function gearSlot(name: string, options: GearSlotOptions = {}): NodeSpec {
  // What remains in `place` after these three is the position, which goes to `at`.
  const { side = 82, parts = [], children = [], ...place } = options;
  const size = [side, side] as const;
  // `size` follows the spread, so `side` wins over a `size` given in the options. With the default
  // of 82 the icon is about 54 wide.
  return {
    name,
    ...at({ ...place, size }),
    parts: [use(FishingEquipComponent, { isOnPaper: true }), ...parts],
    children: [
      { name: 'equipBg', size, parts: [use(GameSprite, { type: SpriteType.Sliced })] },
      picture('equipIcon', '', { size: [side * 0.66, side * 0.66], y: side * 0.01 }),
      ...children,
    ],
  };
}
