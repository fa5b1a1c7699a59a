import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';

/**
 * Art made by rule, in place of files that nobody has drawn yet. A path begins with its bundle or external folder
 * and has no extension.
 */
export interface StandIns {
  /** May be a part of a larger picture. */
  picture(path: string): Promise<Texture>;
  skeleton(path: string): Promise<SkeletonData>;
  /** The content of a sound file; nothing is silence. */
  sound(path: string): Promise<ArrayBuffer | undefined>;
}
