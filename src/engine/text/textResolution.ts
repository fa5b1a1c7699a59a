// The library takes up what it needs for texts when its renderer starts, so the engine has to load this before.
import './draw/GlyphPipe';
import { sharedGlyphs } from './glyphs/sharedGlyphs';

/** Texts that show now. */
export const livingTexts = new Set<{ redraw(): void }>();

/** Device pixels per design unit: how finely letters are painted. */
export const textResolution = { pixels: 1 };

/** To be called when the screen's size or sharpness changes. All texts that show are painted anew. */
export function setTextResolution(pixels: number): void {
  if (pixels === textResolution.pixels || !(pixels > 0)) return;
  textResolution.pixels = pixels;
  sharedGlyphs.clear();
  for (const text of livingTexts) text.redraw();
}
