/*
 * Supplies the rows that the fish tank's panels share. `tankRow` takes the component and the
 * closing children from its caller, so that one layout serves both choosing a fish and managing a
 * place. `upInfoRow` derives its columns from a width, so it fits a full panel as well as a
 * narrower one.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import type { Component, ComponentClass } from '#engine/scene/Component';
import { FishTankAttrItem } from '#module/fishTank/items/FishTankAttrItem';
import { FishTankUpInfoItem } from '#module/fishTank/items/FishTankUpInfoItem';
import { INNER, itemCell, look, picture, rows, skin, text } from '../component';

/**
 * The text starts 130 from the row's left edge, 16 after the item cell, which spans 18 to 114.
 */
const TEXT_LEFT = 130 - INNER / 2;
/**
 * `as const` keeps the type at the literal 'right'; a plain string would not fit the `align`
 * option.
 */
const right = { align: 'right' } as const;

/**
 * Two of these, at 30 each without a gap, fill 60 of the 62 that `attr_list` offers.
 */
const attribute: NodeSpec = {
  name: 'attribute',
  size: [280, 30],
  parts: [use(FishTankAttrItem)],
  children: [
    text('attr_name_lb', '', { align: 'left', x: -140, size: [170, 30], fontSize: 20, color: look.quiet }),
    text('attr_value_lb', '', { ...right, x: 140, size: [100, 30], fontSize: 20 }),
  ],
};

/** A fish and its attributes. `others`: further parts, such as its button. */
export function tankRow(
  name: string,
  component: ComponentClass<Component>,
  others: NodeSpec['children'],
): NodeSpec {
  // `others` come last and so lie over the card and the labels. Their positions count from the
  // centre of the row.
  return {
    name,
    size: [INNER, 124],
    parts: [use(component)],
    children: [
      skin('rowGround', 'card', { size: [INNER, 124] }),
      itemCell('base_item_node', { side: 96, x: 66 - INNER / 2, socket: true }),
      text('fish_name_lb', '', { align: 'left', x: TEXT_LEFT, y: 36, size: [280, 36] }),
      rows('attr_list', { anchor: [0, 0.5], cell: attribute, gap: 0, x: TEXT_LEFT, y: -16, size: [280, 62] }),
      ...(others ?? []),
    ],
  };
}

/** A value of the tank before and after an upgrade. */
export const upInfoRow = (width = INNER): NodeSpec => ({
  name: 'upInfo',
  size: [width, 46],
  parts: [use(FishTankUpInfoItem)],
  children: [
    skin('item_bg', 'card', { size: [width, 46] }),
    text('info_lb_01', '', { align: 'left', x: 18 - width / 2, size: [width * 0.4, 36], color: look.quiet }),
    text('info_lb_02', '', { size: [width * 0.2, 36] }),
    picture('arrow', 'kit/arrow_next', { x: width * 0.2, size: [28, 23] }),
    text('info_lb_03', '', { ...right, x: width / 2 - 18, size: [width * 0.2, 36], color: look.gain }),
  ],
});
