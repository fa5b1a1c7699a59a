import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import { move, stretch, turn } from './keys';
import { makeSkeleton } from './makeSkeleton';

const LENGTH = 250;

/** A fish of length 250, centred on the origin, that swims on the spot. Played three times as fast, it struggles. */
export function makeSwimmer(picture: Texture): SkeletonData {
  const factor = LENGTH / Math.max(picture.width, picture.height);
  const [width, height] = [picture.width * factor, picture.height * factor];
  return makeSkeleton({
    bones: [{ name: 'body' }],
    limbs: [{ slot: 'body', bone: 'body', texture: picture, width, height }],
    motions: {
      daiji: {
        bones: {
          body: {
            ...move([0, 0, 0], [0.6, 0, 5], [1.8, 0, -5], [2.4, 0, 0]),
            ...turn([0, 0], [0.6, 4], [1.8, -4], [2.4, 0]),
            ...stretch([0, 1, 1], [0.6, 0.97, 1.02], [1.2, 1, 1], [1.8, 0.97, 1.02], [2.4, 1, 1]),
          },
        },
      },
    },
    other: 'daiji',
    box: [-LENGTH / 2, -LENGTH / 2, LENGTH, LENGTH],
  });
}
