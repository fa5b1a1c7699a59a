import { Texture } from 'pixi.js';
import type { GlyphPage } from './GlyphPage';

/** Replaces the page on hosts that can't paint, so that logic runs on any host. */
export class BlankPage implements GlyphPage {
  readonly texture = Texture.EMPTY;

  paint(): void {}
}
