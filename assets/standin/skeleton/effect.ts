import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import type { Motion as Manner } from '../rules';
import { fade, move, pop, RAY_ANGLE, spin, stretch, TITLE_TIME } from './keys';
import { type Limb, type Motion, makeSkeleton } from './makeSkeleton';

/** Seconds until passing words are gone. */
const PASSING_TIME = 1.9;

/** Motion of the picture and the words in each manner. It plays under any name that a screen asks for. */
const manners: Readonly<Record<Exclude<Manner, 'figure'>, Motion>> = {
  title: {
    bones: {
      picture: { ...stretch([0, 0.2, 0.2], [0.4, 1, 1]), ...spin(TITLE_TIME, RAY_ANGLE / 4) },
      biaoti_guge: pop,
    },
    slots: { picture: fade([0, 0], [0.4, 1]), words: fade([0, 0], [0.1, 1]) },
  },
  passing: {
    bones: {
      picture: { ...stretch([0, 0.2, 0.2], [0.4, 1, 1]), ...spin(PASSING_TIME, RAY_ANGLE) },
      biaoti_guge: { ...pop, ...move([0, 0, 0], [1.4, 0, 0], [PASSING_TIME, 0, 50]) },
    },
    slots: {
      picture: fade([0, 0], [0.4, 1], [1.4, 1], [PASSING_TIME, 0]),
      words: fade([0, 0], [0.1, 1], [1.5, 1], [PASSING_TIME, 0]),
    },
  },
  glow: {
    bones: { picture: stretch([0, 1, 1], [0.6, 1.05, 1.05], [1.2, 1, 1]) },
    slots: { picture: fade([0, 0.7], [0.6, 1], [1.2, 0.7]) },
  },
  burst: {
    bones: { picture: stretch([0, 0.3, 0.3], [0.3, 1.15, 1.15], [0.6, 1.35, 1.35]) },
    slots: { picture: fade([0, 0.4], [0.15, 1], [0.3, 0.9], [0.6, 0]) },
  },
  still: { slots: { picture: fade([0, 1], [1, 1]) } },
};
const shining: Motion = { bones: { picture: spin(2, RAY_ANGLE) } };

export interface EffectParts {
  readonly manner: Exclude<Manner, 'figure'>;
  readonly picture?: Texture;
  /** Longest side of the picture. */
  readonly size?: number;
  readonly words?: Texture;
  /** The picture consists of rays of light, which turn. */
  readonly isRays?: boolean;
}

/** A light, a sign or a title that shows for a moment, around the origin. */
export function makeEffect({ manner, picture, size, words, isRays }: EffectParts): SkeletonData {
  const factor = picture && size ? size / Math.max(picture.width, picture.height) : 1;
  const [width, height] = [(picture?.width ?? 0) * factor, (picture?.height ?? 0) * factor];
  const limbs: Limb[] = [
    { slot: 'picture', bone: 'picture', texture: picture, width, height },
    { slot: 'words', bone: 'biaoti_guge', texture: words },
  ];
  const [boxWidth, boxHeight] = [Math.max(width, words?.width ?? 0), Math.max(height, words?.height ?? 0)];
  return makeSkeleton({
    bones: [
      { name: 'picture' },
      // Screens with a title of their own hide this bone by its name.
      { name: 'biaoti_guge' },
    ],
    limbs,
    motions: { play: manner === 'glow' && isRays ? shining : manners[manner] },
    other: 'play',
    box: [-boxWidth / 2, -boxHeight / 2, boxWidth, boxHeight],
  });
}
