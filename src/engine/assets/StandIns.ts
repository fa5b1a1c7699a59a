import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Texture } from 'pixi.js';

/**
 * Generated art in place of missing files. A path begins with its bundle or external folder and has no extension.
 */
export interface StandIns {
  /** May be a part of a larger picture. */
  picture(path: string): Promise<Texture>;
  skeleton(path: string): Promise<SkeletonData>;
  /** The content of a sound file; undefined is silence. */
  sound(path: string): Promise<ArrayBuffer | undefined>;
  /** Downloads pictures that will soon be needed. */
  fetchAhead?(): Promise<void>;
}
