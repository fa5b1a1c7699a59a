import { ImageSource, Texture } from 'pixi.js';
import { decodeSound } from '../audio/decodeSound';
import { loadRuntime } from '../skeleton/runtime';
import type { Decoders } from './Decoders';

/** The browser's own means, and the drawing library's. Loaded with the first file that needs them. */
export const webDecoders: Decoders = {
  async picture(content, premultiplied) {
    // What is multiplied already must reach the graphics card as it is.
    const options: ImageBitmapOptions = premultiplied ? { premultiplyAlpha: 'none' } : {};
    const resource = await createImageBitmap(new Blob([content]), options);
    // The bitmap stays with its source, from which a lost drawing context gets its textures back.
    return new Texture({ source: new ImageSource({ resource }) });
  },
  skeleton: async (...files) => (await loadRuntime()).loadSkeleton(...files),
  sound: decodeSound,
  async font(family, content) {
    document.fonts.add(await new FontFace(family, content).load());
  },
  // Its part of the drawing library takes a moment to start, and few games have such fonts.
  bitmapFont: async (...files) => (await import('./readBitmapFont')).readBitmapFont(...files),
};
