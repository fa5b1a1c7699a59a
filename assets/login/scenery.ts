import type { NodeSpec } from '#engine/prefab/build';
import { model, picture } from '../kit';

/** Width of the login's background picture, copies of which stand side by side. */
export const LAND_WIDTH = 2000;
/** Colour of the background's sky at its upper edge. */
export const SKY = '#5fc0f1';

/** Copies of the background side by side, numbered from `first` to `last`. Number 0 stands at the parent's origin. */
export function lands(first: number, last: number): NodeSpec[] {
  return Array.from({ length: last - first + 1 }, (_, i) =>
    picture(`land${i}`, 'scene/login', { x: (first + i) * LAND_WIDTH }),
  );
}

/** The figure that runs on the background's path. */
export const runner = (name: string): NodeSpec =>
  model(name, 'login/ui/loading/spine/jiazai_01/jiazai_01', {
    bottom: 446,
    center: [0, undefined],
    scale: 0.34,
    animation: 'paobu',
  });
