import type { Texture } from 'pixi.js';
import type { FontCut } from './FontCut';
import { Glyph } from './Glyph';
import type { GlyphPage, PageMaker } from './GlyphPage';
import { PageSpace, type Slot } from './PageSpace';

/** Empty pixels around each character, so that neighbours never shine in. */
const MARGIN = 1;
/** So many are forgotten at a time when room is short. */
const EVICTED_AT_ONCE = 64;

interface Page {
  readonly canvas: GlyphPage;
  space: PageSpace;
}

/**
 * The characters of all texts on a few shared pages. Each is painted once for a size, however many texts show it,
 * so that a new or changed text is mostly a matter of arithmetic, and all texts can be drawn together.
 */
export class GlyphAtlas {
  private readonly pages: Page[] = [];
  /** Painted, but shown by no text; the longest unused first. */
  private readonly unused = new Set<Glyph>();
  private readonly cuts = new Set<FontCut>();

  constructor(
    private readonly makePage: PageMaker,
    private readonly pageSize = 1024,
    /** More are only made when living texts need them. */
    private readonly pageLimit = 8,
  ) {}

  get pageCount(): number {
    return this.pages.length;
  }

  /** The pages as they are painted, for whoever wants to see how full they are. */
  get textures(): readonly Texture[] {
    return this.pages.map(({ canvas }) => canvas.texture);
  }

  /** A character for a text, which gives it back with `release`. */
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

  /** For a text that shows again: false when any of its characters has lost its place. */
  takeAgain(glyphs: readonly Glyph[]): boolean {
    if (glyphs.some((glyph) => !glyph.painted)) return false;
    for (const glyph of glyphs) if (glyph.users++ === 0) this.unused.delete(glyph);
    return true;
  }

  /** Forgets all characters, as when the screen has another sharpness. Texts must be laid out anew. */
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
    const around = cut.edge + cut.blur * 2;
    const reach = (part: number) => Math.ceil(part * cut.size + around) + MARGIN;
    const penX = reach(box.left);
    const penY = reach(box.up);
    const width = Math.min(penX + reach(box.right), this.pageSize);
    const height = Math.min(penY + reach(box.down), this.pageSize);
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

  /** Makes room by forgetting what no text has shown for longest; false when everything is in use. */
  private evict(): boolean {
    let count = 0;
    for (const glyph of this.unused) {
      if (count++ === EVICTED_AT_ONCE) break;
      this.unused.delete(glyph);
      glyph.painted = false;
      glyph.cut.glyphs.delete(glyph.character);
      this.pages.find((page) => page.canvas === glyph.page)?.space.giveBack(glyph.slot);
    }
    return count > 0;
  }
}
