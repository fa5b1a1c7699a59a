import type { NodeSpec } from '#engine/prefab/build';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { at, caption, type Place, picture, pressable, skin } from '../component';
import type { ThingName } from '../standin/kit';

export interface BuildingOptions extends Pick<Place, 'anchor' | 'scale'> {
  size: readonly [number, number];
  center: readonly [x: number, y: number];
  /** Width and y of the name plate. */
  plate?: readonly [width: number, y: number];
  plateName?: string;
  children?: NodeSpec['children'];
}

const PLATE_HEIGHT = 46;

/** A building that opens a screen, with its name at its foot. The name can be tapped, too. */
export function building(name: string, words: string, look: ThingName, options: BuildingOptions): NodeSpec {
  const { plate, plateName = 'plateWords', children = [], ...place } = options;
  const { size, center, anchor = [0.5, 0.5], scale = 1 } = place;
  const [width, height] = size;
  const foot = height * anchor[1];
  /** Distance from the picture's lower edge down to that of the plate. */
  const below = plate ? Math.max(0, PLATE_HEIGHT / 2 - plate[1] - foot) : 0;
  return {
    name,
    ...at({
      scale,
      size: [width, height + below],
      anchor: [anchor[0], (foot + below) / (height + below)],
      center: [center[0], center[1] - (below * scale) / 2],
    }),
    parts: pressable(CommonButtonComponent),
    children: [
      picture('house', `thing/${look}`, { size, anchor }),
      ...children,
      plate &&
        skin('plate', 'pill', {
          size: [plate[0], PLATE_HEIGHT],
          y: plate[1],
          children: [caption(plateName, words, { size: [plate[0] - 24, 38], fontSize: 28 })],
        }),
    ],
  };
}
