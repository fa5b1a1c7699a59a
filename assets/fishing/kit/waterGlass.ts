import type { NodeSpec } from '#engine/prefab/build';
import { clip, type Place, picture } from '../../component';

/** The same radius as that of cards. */
const CORNER_RADIUS = 30;

/**
 * A window with round corners through which water shows behind `children`. `scene`: the picture of the water, scaled
 * and moved to the part that should show; by default the deep sea.
 */
export function waterGlass(
  name: string,
  place: Place & { size: readonly [width: number, height: number] },
  children: NodeSpec['children'],
  scene: NodeSpec = picture('water', 'scene/sea', { size: [place.size[0], place.size[0] * 1.25], y: 60 }),
): NodeSpec {
  return clip(name, { ...place, radius: CORNER_RADIUS }, [
    // Shows until the scene has loaded.
    picture('deep', 'kit/veil', { size: place.size, color: '#3a8fd0' }),
    scene,
    ...(children ?? []),
  ]);
}
