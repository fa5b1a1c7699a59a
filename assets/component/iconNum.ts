import { CommonIconWithNumComponent } from '#component/ui/item/CommonIconWithNumComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, type Place, picture, skin, text } from '../kit';

/** A small picture with a count, such as "3" or "3/10". Its `CommonIconWithNumComponent` takes the record. */
export function iconNum(name: string, place: Place = {}): NodeSpec {
  const [width, height] = place.size ?? [140, 40];
  const back = skin('iconBack', 'card_light', { size: [width, height], active: false });
  const icon = picture('icon', '', { size: [height - 4, height - 4], x: (height - width) / 2 });
  const num = text('num', '', {
    size: [width - height - 8, height],
    x: height + 4 - width / 2,
    align: 'left',
  });
  return {
    name,
    ...at({ ...place, size: [width, height] }),
    parts: [use(CommonIconWithNumComponent)],
    children: [back, icon, num],
  };
}
