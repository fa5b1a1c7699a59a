import { BaseItem } from '#component/ui/item/BaseItem';
import { BaseItemType } from '#core/constant/ClientEnum';
import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { type ComponentSpec, type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import type { ComponentClass } from '#engine/scene/Component';
import { GameSprite } from '#extension/game/GameSprite';
import { at, caption, group, number, type Place, picture, skin, text } from '../kit';
import { starRow } from './starRow';

export interface ItemCellOptions extends Place {
  /** Width and height; 120 by default. */
  side?: number;
  /** A large cell: entity loaders give it a name and a larger frame. */
  plus?: boolean;
  /** Writes the name below the cell, outside of its size: in dark colours, or in light ones on scenes and veils. */
  named?: boolean | 'light';
  /** A tap opens the details. */
  tappable?: boolean;
  /** Shows an empty frame while the cell has no item. */
  socket?: boolean;
  /** The cell's component; `BaseItem` by default. */
  component?: ComponentClass<BaseItem>;
  parts?: readonly ComponentSpec[];
  children?: NodeSpec['children'];
}

const stars = starRow();
/** Side of the cells for which entity loaders position the level. */
const LOADER_CELL_SIDE = { normal: 140, plus: 170 };

/** The cell that shows an entity: `itemCell('reward', { tappable: true })`. Its code sets `data` on the `BaseItem`. */
export function itemCell(name: string, options: ItemCellOptions = {}): NodeSpec {
  const { side = 120, named = false, plus = named !== false, tappable = false, socket, ...others } = options;
  const { component = BaseItem, parts = [], children = [], ...place } = others;
  const half = side / 2;
  const unit = side / 120;
  const edge = 9 * unit;
  const font = Math.round(24 * unit);
  const corner = { size: [34 * unit, 34 * unit] as const, y: half - 14 * unit };
  // The frame's borders need 120: smaller cells draw it at that size and scale it down.
  const drawn = Math.max(side, 120);
  const whole = { size: [drawn, drawn] as const, scale: side / drawn };
  const frame: NodeSpec = {
    name: 'frame',
    ...whole,
    parts: [use(GameSprite, { type: SpriteType.Sliced })],
  };
  const icon = picture('icon', '', { size: [78 * unit, 78 * unit] });
  const iconFrame = picture('iconFrame', '', { size: [side, side] });
  const type = picture('type', '', { ...corner, x: 14 * unit - half });
  const rightType = picture('right_type', '', { ...corner, x: half - 14 * unit });
  // The level's position scales with the cell, but its letters don't.
  const levelScale = side / (plus ? LOADER_CELL_SIDE.plus : LOADER_CELL_SIDE.normal);
  const level = number('level', {
    outline: true,
    fontSize: Math.round((22 * unit) / levelScale),
    align: 'right',
    anchor: [1, 1],
  });
  const num = caption('num', '', {
    size: [side - 2 * edge, font * 1.2],
    x: half - edge,
    align: 'right',
    fontSize: font,
    active: false,
  });
  const ring = skin('ring', 'select', { size: [side + 10, side + 10], y: 2, active: false });
  const rune = caption('runeLevel', '', {
    x: edge - half,
    y: half - font * 0.8,
    align: 'left',
    active: false,
  });
  const starPlace = group('stars', {
    size: [side, 0],
    scale: unit,
    layout: { type: LayoutType.Vertical, fitContent: true },
  });
  // Stars push the count up.
  const foot = group(
    'foot',
    {
      // Ends above the frame's white edge and shadow.
      size: [side, side - 18 * unit],
      y: 9 * unit,
      layout: { type: LayoutType.Vertical, justify: LayoutAlign.End },
    },
    [num, starPlace],
  );
  const makeName = named === 'light' ? caption : text;
  const itemName = makeName('itemName', '', {
    size: [side + 22, 44],
    fontSize: 22,
    lineHeight: 22,
    active: false,
  });
  const settings: Partial<BaseItem> = {
    starPrefab: stars,
    itemType: plus ? BaseItemType.Plus : BaseItemType.Normal,
    touchEnable: tappable,
    isShowNameLabel: named !== false,
    isOnPaper: named !== false && named !== 'light',
  };
  const ownParts: NodeSpec['children'] = [
    socket && skin('bg', 'cell_0', whole),
    frame,
    icon,
    iconFrame,
    { name: 'levelPlace', scale: levelScale, children: [level] },
    type,
    rightType,
    foot,
    rune,
    named !== false && { name: 'namePlace', y: -half - 25, children: [itemName] },
    ring,
  ];
  return {
    name,
    ...at({ ...place, size: [side, side] }),
    parts: [use(component, settings), ...parts],
    children: [...ownParts, ...children],
  };
}
