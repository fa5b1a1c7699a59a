import type { Spine } from '@esotericsoftware/spine-pixi-v8';
import type { Renderer } from 'pixi.js';
import type { readSkeleton } from '../assets/readSkeleton';

export interface SkeletonRuntime {
  readonly Spine: typeof Spine;
  readonly readSkeleton: typeof readSkeleton;
}

/** The parts of the skeleton runtime that the engine uses. Empty until the first skeleton loads it, as it is large. */
export const runtime = {} as SkeletonRuntime;

export const loadRuntime = () => import('../assets/readSkeleton');

/** The renderer that draws skeletons, once the engine has started. */
export const drawing: { renderer?: Renderer } = {};
