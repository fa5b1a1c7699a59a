import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import { figureMotions, thingMotions } from './figureMotions';
import { makeSkeleton } from './makeSkeleton';

/**
 * Height of a figure. Screens show it at a quarter to two thirds of that, battles at the percentage in the table of
 * looks: 25 there makes a fighter 110 high.
 */
export const FIGURE_HEIGHT = 440;
const THING_HEIGHT = 260;

/** One drawing that moves as a whole, with its feet at the origin and a shadow below. It looks to the right. */
export function makeFigure(picture: Texture, shadow: Texture | undefined, isThing = false): SkeletonData {
  const height = isThing ? THING_HEIGHT : FIGURE_HEIGHT;
  const width = (height * picture.width) / picture.height;
  return makeSkeleton({
    bones: [
      { name: 'shadow', y: height * 0.03 },
      { name: 'body' },
      { name: 'middle', parent: 'body', y: height / 2 },
      // Hits show at the bone `hit`, a fighter's bars at three fifths of the height of `top`.
      { name: 'hit', y: height * 0.5 },
      { name: 'top', y: height * 1.75 },
    ],
    limbs: [
      { slot: 'shadow', bone: 'shadow', texture: shadow, width: width * 0.86, height: height * 0.17 },
      { slot: 'body', bone: 'middle', texture: picture, width, height },
    ],
    motions: isThing ? thingMotions : figureMotions,
    other: 'nod',
    box: [-width / 2, 0, width, height],
  });
}
