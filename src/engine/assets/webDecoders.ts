import { ImageSource, Texture } from 'pixi.js';
import { decodeSound } from '../audio/decodeSound';
import { loadRuntime } from '../skeleton/runtime';
import type { Decoders } from './Decoders';
import { loadCode } from './Downloader';

/** Decoders of the browser and the drawing library. They load with the first file that needs them. */
export const webDecoders: Decoders = {
  async picture(content, premultiplied) {
    // Colours that are premultiplied must reach the graphics card unchanged.
    const options: ImageBitmapOptions = premultiplied ? { premultiplyAlpha: 'none' } : {};
    const resource = await createImageBitmap(new Blob([content]), options);
    // The bitmap stays with its source, from which a lost drawing context gets its textures back.
    return new Texture({ source: new ImageSource({ resource }) });
  },
  skeleton: async (...files) => (await loadCode(loadRuntime)).loadSkeleton(...files),
  sound: decodeSound,
  async font(family, content) {
    document.fonts.add(await new FontFace(family, content).load());
  },
  // The drawing library's part for bitmap fonts is slow to start and rarely needed.
  bitmapFont: async (...files) => (await import('./readBitmapFont')).readBitmapFont(...files),
};
