import type { NodeSpec } from '#engine/prefab/build';
import { clip, type Place, picture } from '../../component';

/** Round as the cards are. */
const CORNER = 30;

/**
 * Water behind glass with round corners, in which something stands: by default the deep sea, or another scene, drawn so
 * large and moved so far that its best part shows.
 */
export function waterGlass(
  name: string,
  place: Place & { size: readonly [width: number, height: number] },
  children: NodeSpec['children'],
  scene: NodeSpec = picture('water', 'scene/sea', { size: [place.size[0], place.size[0] * 1.25], y: 60 }),
): NodeSpec {
  return clip(name, { ...place, radius: CORNER }, [
    // The scene may still be on its way.
    picture('deep', 'kit/veil', { size: place.size, color: '#3a8fd0' }),
    scene,
    ...(children ?? []),
  ]);
}
