import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';

/** Gets a picture that another file names. The colours of some are multiplied with their alpha already. */
export type PageLoader = (name: string, premultiplied?: boolean) => Promise<Texture>;

/** Turns the content of files into what screen and speakers take. */
export interface Decoders {
  picture(content: ArrayBuffer, premultiplied?: boolean): Promise<Texture>;
  skeleton(
    json: unknown,
    atlasText: string,
    loadPage: PageLoader,
  ): Promise<{ data: SkeletonData; pages: Texture[] }>;
  /** Nothing where there is no sound. */
  sound(content: ArrayBuffer): Promise<AudioBuffer | undefined>;
  /** Makes a font known under a name. */
  font(family: string, content: ArrayBuffer): Promise<void>;
  bitmapFont(family: string, text: string, loadPage: PageLoader): Promise<void>;
}
