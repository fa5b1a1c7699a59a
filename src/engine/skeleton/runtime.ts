import type { MeshAttachment, RegionAttachment, Skin, Spine } from '@esotericsoftware/spine-pixi-v8';
import type { Renderer } from 'pixi.js';
import type { readSkeleton } from '../assets/readSkeleton';

export interface SkeletonRuntime {
  readonly Spine: typeof Spine;
  readonly Skin: typeof Skin;
  readonly MeshAttachment: typeof MeshAttachment;
  readonly RegionAttachment: typeof RegionAttachment;
  readonly readSkeleton: typeof readSkeleton;
}

/** What we use of the skeleton runtime. It is large and comes with the first skeleton, so it is empty until then. */
export const runtime = {} as SkeletonRuntime;

export const loadRuntime = () => import('../assets/readSkeleton');

/** Where skeletons are to be drawn, once the engine has started. */
export const drawing: { renderer?: Renderer } = {};
