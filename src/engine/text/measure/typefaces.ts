import { type BitmapFont, Cache } from 'pixi.js';
import type { FontAsset } from '../../assets/FontAsset';
import { DrawnTypeface } from './DrawnTypeface';
import { Typeface } from './Typeface';

const cache = new Map<string, Typeface>();

/** The typeface of a loaded font, or without one that of the system. */
export function typefaceOf(font?: FontAsset): Typeface {
  const family = font?.family ?? '';
  let typeface = cache.get(family);
  if (!typeface) {
    const drawn = font?.isBitmap ? (Cache.get(`${family}-bitmap`) as BitmapFont | undefined) : undefined;
    typeface = drawn ? new DrawnTypeface(drawn) : new Typeface(family);
    cache.set(family, typeface);
  }
  return typeface;
}
