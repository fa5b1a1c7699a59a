import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { at, type Place, picture, rows, skin, text, thumbRoom } from '../kit';

const ITEM_WIDTH = 150;

/** How much the player owns of an item, on a dark plate. `isClose`: touch areas aren't enlarged, as others are near. */
export function resourceItem(name = 'resourceItem', place: Place = {}, isClose = false): NodeSpec {
  const [width, height] = place.size ?? [ITEM_WIDTH, 42];
  const icon = picture('icon', '', { size: [44, 44], x: 6 - width / 2 });
  const num = text('num', '', { size: [width - 62, 32], x: -1, color: '#ffffff' });
  const add = picture('add', 'kit/plus', { x: width / 2 - 6, active: false });
  return {
    name,
    ...at(isClose ? { ...place, size: [width, height] } : thumbRoom(place, [width, height])),
    parts: [use(ResourceBarItemComponent)],
    children: [skin('pill', 'pill', { size: [width, height] }), icon, num, add],
  };
}

/**
 * Amounts that the player owns, side by side from the right, or one below the other (`upright`). Code calls `setData`
 * of the `ResourceBarComponent`.
 */
export function resourceBar(
  name = 'resourceBar',
  options: Place & { gap?: number; justify?: 'start' | 'center' | 'end'; upright?: boolean } = {},
): NodeSpec {
  const { upright = false, gap = upright ? 10 : 38, justify = upright ? 'start' : 'end', ...place } = options;
  const size = place.size ?? (upright ? [ITEM_WIDTH, 94] : [690, 52]);
  const bar = rows(name, {
    ...place,
    size,
    gap,
    justify,
    horizontal: !upright,
    cell: resourceItem('resourceItem', {}, upright),
  });
  return withParts(bar, use(ResourceBarComponent));
}
