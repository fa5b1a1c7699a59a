import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { GameButton } from '#extension/game/GameButton';
import { caption, group, picture, skin } from '../kit';

/** A skin in a wardrobe. `component` is a subclass of `SkinCard` for the list's records. */
export function skinCard(
  name: string,
  component: ComponentClass,
  [width, height]: readonly [width: number, height: number] = [143, 200],
): NodeSpec {
  const side = Math.min(width - 28, height - 92);
  const tag = [104, 32] as const;
  const tagPlace = { x: 8 + tag[0] / 2 - width / 2, y: height / 2 - 8 - tag[1] / 2, size: tag };
  return {
    name,
    size: [width, height],
    parts: [use(component), use(GameButton)],
    children: [
      group('skinBody', { size: [width, height] }, [
        skin('itemBg', 'cell_0', { size: [width, height] }),
        picture('dermaImg', '', { size: [side, side], y: 4 }),
        skin('qualityBg', 'tag_4', tagPlace),
        caption('dermaQuality', '', { ...tagPlace, size: [tag[0] - 10, tag[1] - 2], fontSize: 20 }),
        caption('dermaName', '', { size: [width - 18, 34], y: 26 - height / 2, fontSize: 22 }),
        picture('dressedImg', 'kit/tick', { size: [48, 48], x: width / 2 - 30, y: 66 - height / 2 }),
        skin('selectImg', 'select', { size: [width + 10, height + 10], y: 2, active: false }),
        picture('redImg', 'kit/dot', { x: width / 2 - 8, y: height / 2 - 8, active: false }),
      ]),
    ],
  };
}
