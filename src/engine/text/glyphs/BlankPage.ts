import { Texture } from 'pixi.js';
import type { GlyphPage } from './GlyphPage';

/** Stands in where nothing can be painted, so that logic runs on any host. */
export class BlankPage implements GlyphPage {
  readonly texture = Texture.EMPTY;

  paint(): void {}
}
