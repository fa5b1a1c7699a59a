import type { Texture } from 'pixi.js';
import { Asset } from './Asset';

export enum PixelFormat {
  Other = 0,
  RGBA8888 = 1,
  RGB888 = 2,
}

const FORMATS: Readonly<Record<string, PixelFormat>> = {
  rgba8unorm: PixelFormat.RGBA8888,
  bgra8unorm: PixelFormat.RGBA8888,
};

/** A picture as the graphics card takes it. */
export class TextureAsset extends Asset {
  constructor(
    readonly texture: Texture,
    /** Whether it is a part of a larger picture that other assets use too. */
    readonly isShared = false,
  ) {
    super();
  }

  get width(): number {
    return this.texture.width;
  }

  get height(): number {
    return this.texture.height;
  }

  get pixelFormat(): PixelFormat {
    return FORMATS[this.texture.source.format] ?? PixelFormat.Other;
  }

  protected override free(): void {
    // Only the copy on the graphics card is freed; if the picture is drawn once more, it is uploaded again.
    if (!this.isShared) this.texture.source.unload();
  }
}
