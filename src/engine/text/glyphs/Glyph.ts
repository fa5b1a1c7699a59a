import type { Texture } from 'pixi.js';
import type { FontCut } from './FontCut';
import type { GlyphPage } from './GlyphPage';
import type { Slot } from './PageSpace';

/** A character that is painted as a full block. Lines are drawn with a part of it. */
export const SOLID = '█';

/** A character on a page of the glyph atlas. */
export class Glyph {
  /** Number of times that texts use it now. */
  users = 0;
  /** False once another glyph may have taken its place on the page. */
  painted = true;
  /** Whether it has colours of its own, as emoji do. */
  isColored = false;

  constructor(
    readonly cut: FontCut,
    readonly character: string,
    readonly page: GlyphPage,
    readonly slot: Slot,
    /** Pixels from the slot's upper left corner to the pen on the baseline. */
    readonly penX: number,
    readonly penY: number,
    readonly width: number,
    readonly height: number,
  ) {}

  get texture(): Texture {
    return this.page.texture;
  }
}
