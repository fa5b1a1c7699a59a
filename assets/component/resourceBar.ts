import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { type Place, picture, rows, skin, text } from '../kit';

const WIDTH = 148;

/** One entry: what the player owns of a thing, on a dark plate. Also alone, as a price. */
export function resourceItem(name = 'resourceItem', place: Place = {}): NodeSpec {
  const [width, height] = place.size ?? [WIDTH, 40];
  const icon = picture('icon', '', { size: [44, 44], x: 6 - width / 2 });
  const num = text('num', '', { size: [width - 62, 32], x: -1, color: '#ffffff' });
  const add = picture('add', 'kit/plus', { x: width / 2 - 6, active: false });
  const settings: Partial<ResourceBarItemComponent> = {
    icon: link(icon, GameSprite),
    num: link(num, Label),
    add: link(add),
  };
  return skin(name, 'pill', {
    ...{ ...place, size: [width, height] },
    parts: [use(ResourceBarItemComponent, settings)],
    children: [icon, num, add],
  });
}

/** Entries side by side, from the right. Its code calls `setData` of the `ResourceBarComponent`. */
export function resourceBar(
  name = 'resourceBar',
  options: Place & { gap?: number; justify?: 'start' | 'center' | 'end' } = {},
): NodeSpec {
  const { gap = 38, justify = 'end', ...place } = options;
  const size = place.size ?? [690, 52];
  const bar = rows(name, { ...place, size, gap, justify, horizontal: true, cell: resourceItem() });
  return {
    ...bar,
    parts: [...(bar.parts ?? []), use(ResourceBarComponent)],
  };
}
