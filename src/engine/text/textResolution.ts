// Registers the render pipe for texts, which must happen before the engine starts the renderer.
import './draw/GlyphPipe';
import { sharedGlyphs } from './glyphs/sharedGlyphs';

/** Texts whose components are enabled. */
export const livingTexts = new Set<{ redraw(): void }>();

/** Device pixels per design unit, at which letters are painted. */
export const textResolution = { pixels: 1 };

/** To be called when the screen's size or resolution changes. All enabled texts are painted anew. */
export function setTextResolution(pixels: number): void {
  if (pixels === textResolution.pixels || !(pixels > 0)) return;
  textResolution.pixels = pixels;
  sharedGlyphs.clear();
  for (const text of livingTexts) text.redraw();
}
