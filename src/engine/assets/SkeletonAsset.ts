import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';
import { Asset } from './Asset';

/** What a skeleton is made of: bones, pictures and animations. `readSkeleton` makes the data from loaded files. */
export class SkeletonAsset extends Asset {
  constructor(
    readonly data: SkeletonData,
    /** Textures that only this skeleton uses. */
    private readonly pages: readonly Texture[] = [],
  ) {
    super();
  }

  protected override free(): void {
    for (const { source } of this.pages) source.unload();
  }
}
