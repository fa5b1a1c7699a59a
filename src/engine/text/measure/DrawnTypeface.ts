import type { BitmapFont } from 'pixi.js';
import type { FontCut } from '../glyphs/FontCut';
import { Glyph } from '../glyphs/Glyph';
import type { CharacterBox } from './TextMeasurer';
import { Typeface } from './Typeface';

/** A bitmap font. Characters that it lacks come from the system's fonts. */
export class DrawnTypeface extends Typeface {
  constructor(private readonly font: BitmapFont) {
    super('');
  }

  override get drawnSize(): number {
    return this.font.baseMeasurementFontSize;
  }

  override box(character: string): CharacterBox {
    const drawn = this.font.chars[character];
    if (!drawn) return super.box(character);
    return { width: drawn.xAdvance / this.drawnSize, left: 0, right: 0, up: 0, down: 0 };
  }

  override drawnGlyph(cut: FontCut, character: string): Glyph | undefined {
    const { chars, lineHeight, baseLineOffset } = this.font;
    const drawn = chars[character];
    const texture = drawn?.texture;
    if (!texture) return undefined;
    const { frame } = texture;
    const penY = lineHeight - baseLineOffset - drawn.yOffset;
    const page = { texture, paint: () => {} };
    const glyph = new Glyph(cut, character, page, frame, -drawn.xOffset, penY, frame.width, frame.height);
    // One lasting user keeps the atlas from dropping it.
    glyph.users = 1;
    return glyph;
  }
}
