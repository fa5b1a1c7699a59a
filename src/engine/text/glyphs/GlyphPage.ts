import type { Texture } from 'pixi.js';
import type { Glyph } from './Glyph';

/** A large texture that many characters share. */
export interface GlyphPage {
  readonly texture: Texture;
  /** Paints a character in its slot, over whatever stood there, and notes whether it has colours of its own. */
  paint(glyph: Glyph): void;
}

export type PageMaker = (size: number) => GlyphPage;
