import type { Texture } from 'pixi.js';
import { Asset } from './Asset';
import type { TextureAsset } from './TextureAsset';

/** A frame's key in the registry is the key of its texture with this suffix. */
export const FRAME_SUFFIX = '.spriteframe';

/** What a sprite shows. */
export class SpriteFrame extends Asset {
  constructor(
    readonly texture: Texture,
    name = '',
  ) {
    super();
    this.name = name;
  }

  /** A frame over a whole texture, to which it holds a reference. */
  static over(texture: TextureAsset): SpriteFrame {
    return new SpriteFrame(texture.texture, texture.name).keep(texture.addRef());
  }

  get width(): number {
    return this.texture.width;
  }

  get height(): number {
    return this.texture.height;
  }
}
