import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';

/** Loads a picture that another file names. `premultiplied` colours are multiplied with their alpha already. */
export type PageLoader = (name: string, premultiplied?: boolean) => Promise<Texture>;

/** Turns the content of files into textures, skeletons, sounds and fonts. */
export interface Decoders {
  picture(content: ArrayBuffer, premultiplied?: boolean): Promise<Texture>;
  skeleton(
    json: unknown,
    atlasText: string,
    loadPage: PageLoader,
  ): Promise<{ data: SkeletonData; pages: Texture[] }>;
  /** Undefined on hosts without sound. */
  sound(content: ArrayBuffer): Promise<AudioBuffer | undefined>;
  /** Registers a font under a name. */
  font(family: string, content: ArrayBuffer): Promise<void>;
  bitmapFont(family: string, text: string, loadPage: PageLoader): Promise<void>;
}
