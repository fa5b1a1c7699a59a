import type { NodeSpec } from '#engine/prefab/build';
import { model, picture } from '../kit';

/** The land of the login repeats after so many units. */
export const LAND = 2000;
/** Colour of its sky at the upper edge. */
export const SKY = '#5fc0f1';

/** Lands side by side; the one with number 0 stands where its parent does. */
export function lands(first: number, last: number): NodeSpec[] {
  return Array.from({ length: last - first + 1 }, (_, i) =>
    picture(`land${i}`, 'scene/login', { x: (first + i) * LAND }),
  );
}

/** Runs on the land's path. */
export const runner = (name: string): NodeSpec =>
  model(name, 'login/ui/loading/spine/jiazai_01/jiazai_01', {
    bottom: 446,
    center: [0, undefined],
    scale: 0.34,
    animation: 'paobu',
  });
