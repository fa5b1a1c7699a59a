import { BlankPage } from './BlankPage';
import { CanvasPage } from './CanvasPage';
import { GlyphAtlas } from './GlyphAtlas';

/** The one atlas of all texts. */
export const sharedGlyphs = new GlyphAtlas((size) =>
  typeof document === 'undefined' ? new BlankPage() : new CanvasPage(size),
);
