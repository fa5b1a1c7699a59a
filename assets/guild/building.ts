import type { NodeSpec } from '#engine/prefab/build';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { at, caption, type Place, picture, pressable, skin } from '../component';
import type { ThingName } from '../standin/kit';

export interface BuildingOptions extends Place {
  size: readonly [number, number];
  /** Width and y of the name plate. */
  plate?: readonly [width: number, y: number];
  plateName?: string;
  children?: NodeSpec['children'];
}

/** A building that opens a screen, with its name at its foot. */
export function building(name: string, words: string, look: ThingName, options: BuildingOptions): NodeSpec {
  const { plate, plateName = 'plateWords', children = [], ...place } = options;
  const { size, anchor = [0.5, 0.5] } = place;
  return {
    name,
    ...at(place),
    parts: pressable(CommonButtonComponent),
    children: [
      picture('house', `thing/${look}`, { size, anchor }),
      ...children,
      plate &&
        skin('plate', 'pill', {
          size: [plate[0], 46],
          y: plate[1],
          children: [caption(plateName, words, { size: [plate[0] - 24, 38], fontSize: 28 })],
        }),
    ],
  };
}
