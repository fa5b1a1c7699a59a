import type { Texture } from 'pixi.js';
import type { FontCut } from './FontCut';
import { Glyph } from './Glyph';
import type { GlyphPage, PageMaker } from './GlyphPage';
import { PageSpace, type Slot } from './PageSpace';

/** Number of empty pixels around each character, so that its neighbours don't show at its edges. */
export const MARGIN = 1;
/** Number of unused characters that are dropped at a time when room is short. */
const EVICTION_COUNT = 64;

interface Page {
  readonly canvas: GlyphPage;
  space: PageSpace;
}

/**
 * The characters of all texts on a few shared pages. Each is painted once for a size, however many texts show it.
 * That makes new and changed texts cheap, and lets all texts be drawn together.
 */
export class GlyphAtlas {
  private readonly pages: Page[] = [];
  /** Painted glyphs that no text uses, the longest unused first. */
  private readonly unused = new Set<Glyph>();
  private readonly cuts = new Set<FontCut>();

  constructor(
    private readonly makePage: PageMaker,
    private readonly pageSize = 1024,
    /** Maximum number of pages. More are made only if the characters in use need them. */
    private readonly pageLimit = 8,
  ) {}

  get pageCount(): number {
    return this.pages.length;
  }

  /** The textures of the pages, for debugging. */
  get textures(): readonly Texture[] {
    return this.pages.map(({ canvas }) => canvas.texture);
  }

  /** Returns a character for a text, which must give it back with `release`. */
  take(cut: FontCut, character: string): Glyph {
    let glyph = cut.glyphs.get(character);
    if (!glyph) {
      glyph = cut.typeface.drawnGlyph(cut, character) ?? this.paint(cut, character);
      cut.glyphs.set(character, glyph);
    }
    if (glyph.users++ === 0) this.unused.delete(glyph);
    return glyph;
  }

  release(glyph: Glyph): void {
    if (--glyph.users === 0 && glyph.painted) this.unused.add(glyph);
  }

  /** Takes released characters again, for a text that shows again. Returns false if any of them was dropped. */
  takeAgain(glyphs: readonly Glyph[]): boolean {
    if (glyphs.some((glyph) => !glyph.painted)) return false;
    for (const glyph of glyphs) if (glyph.users++ === 0) this.unused.delete(glyph);
    return true;
  }

  /** Drops all characters, as when the screen's resolution changes. Texts must be laid out anew. */
  clear(): void {
    for (const page of this.pages) page.space = new PageSpace(this.pageSize);
    for (const cut of this.cuts) {
      for (const glyph of cut.glyphs.values()) glyph.painted = false;
      cut.glyphs.clear();
    }
    this.cuts.clear();
    this.unused.clear();
  }

  private paint(cut: FontCut, character: string): Glyph {
    const box = cut.typeface.box(character);
    const padding = cut.edge + cut.blur * 2;
    const extent = (part: number) => Math.ceil(part * cut.size + padding) + MARGIN;
    const penX = extent(box.left);
    const penY = extent(box.up);
    const width = Math.min(penX + extent(box.right), this.pageSize);
    const height = Math.min(penY + extent(box.down), this.pageSize);
    const [page, slot] = this.findRoom(width, height);
    const glyph = new Glyph(cut, character, page.canvas, slot, penX, penY, width, height);
    this.cuts.add(cut);
    page.canvas.paint(glyph);
    return glyph;
  }

  private findRoom(width: number, height: number): [Page, Slot] {
    for (;;) {
      for (const page of this.pages) {
        const slot = page.space.take(width, height);
        if (slot) return [page, slot];
      }
      if (this.pages.length < this.pageLimit || !this.evict()) {
        this.pages.push({ canvas: this.makePage(this.pageSize), space: new PageSpace(this.pageSize) });
      }
    }
  }

  /** Drops the characters that were unused for longest. Returns false when all are in use. */
  private evict(): boolean {
    let count = 0;
    for (const glyph of this.unused) {
      if (count++ === EVICTION_COUNT) break;
      this.unused.delete(glyph);
      glyph.painted = false;
      glyph.cut.glyphs.delete(glyph.character);
      this.pages.find((page) => page.canvas === glyph.page)?.space.giveBack(glyph.slot);
    }
    return count > 0;
  }
}
