import type { Texture } from 'pixi.js';
import type { FontCut } from './FontCut';
import type { GlyphPage } from './GlyphPage';
import type { Slot } from './PageSpace';

/** Painted as a full block, out of which lines are cut. */
export const SOLID = '█';

/** A character as it stands on a page of the glyph atlas. */
export class Glyph {
  /** Texts that show it now. */
  users = 0;
  /** False once its place may hold something else. */
  painted = true;
  /** A drawn face, which brings its own colours. */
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
