import { Texture } from 'pixi.js';
import { beforeEach, describe, expect, it } from 'vitest';
import { FontCut } from '#engine/text/glyphs/FontCut';
import type { Glyph } from '#engine/text/glyphs/Glyph';
import { GlyphAtlas } from '#engine/text/glyphs/GlyphAtlas';
import { Typeface } from '#engine/text/measure/Typeface';

const PAGE_SIZE = 256;
let painted: string[];
let atlas: GlyphAtlas;
let typeface: Typeface;

beforeEach(() => {
  painted = [];
  const makePage = () => ({ texture: Texture.EMPTY, paint: (glyph: Glyph) => painted.push(glyph.character) });
  atlas = new GlyphAtlas(makePage, PAGE_SIZE, 2);
  typeface = new Typeface('');
});

/** Different Chinese characters. */
const characters = (count: number, from = 0) =>
  Array.from({ length: count }, (_, i) => String.fromCharCode(0x4e00 + from + i));

function overlap(glyphs: readonly Glyph[]): boolean {
  return glyphs.some((a, i) =>
    glyphs
      .slice(i + 1)
      .some(
        (b) =>
          a.page === b.page &&
          a.slot.x < b.slot.x + b.width &&
          b.slot.x < a.slot.x + a.width &&
          a.slot.y < b.slot.y + b.height &&
          b.slot.y < a.slot.y + a.height,
      ),
  );
}

describe('the pages that all texts share', () => {
  it('paint each character once for a size and edge', () => {
    const plain = FontCut.of(typeface, 20);
    const edged = FontCut.of(typeface, 20, 2);
    expect(atlas.take(plain, '战')).toBe(atlas.take(FontCut.of(typeface, 20), '战'));
    atlas.take(edged, '战');
    expect(painted).toEqual(['战', '战']);
  });

  it('keep characters of many sizes apart, each within its page', () => {
    const glyphs = [12, 20, 33, 48].flatMap((size) =>
      characters(12).map((character) => atlas.take(FontCut.of(typeface, size, size / 10), character)),
    );
    expect(overlap(glyphs)).toBe(false);
    for (const { slot, width, height } of glyphs) {
      expect(Math.max(slot.x + width, slot.y + height)).toBeLessThanOrEqual(PAGE_SIZE);
    }
  });

  it('are limited in number: unused characters make room, the longest unused first', () => {
    const cut = FontCut.of(typeface, 30);
    const [usedGlyph, ...releasedGlyphs] = characters(2000).map((character, i) => {
      const glyph = atlas.take(cut, character);
      if (i) atlas.release(glyph);
      return glyph;
    });
    expect([atlas.pageCount, usedGlyph.painted, releasedGlyphs[0].painted, releasedGlyphs.at(-1)?.painted]).toEqual([2, true, false, true]); // biome-ignore format: one row
    expect(overlap([usedGlyph, ...releasedGlyphs.filter((glyph) => glyph.painted)])).toBe(false);
    expect(atlas.takeAgain([usedGlyph, releasedGlyphs[0]])).toBe(false);
  });

  it('exceed their limit only for characters in use', () => {
    const cut = FontCut.of(typeface, 60);
    const glyphs = characters(40).map((character) => atlas.take(cut, character));
    expect(atlas.pageCount).toBeGreaterThan(2);
    expect(glyphs.every((glyph) => glyph.painted)).toBe(true);
  });

  it('give the room of small characters to large ones', () => {
    const small = FontCut.of(typeface, 10);
    for (const glyph of characters(700).map((character) => atlas.take(small, character)))
      atlas.release(glyph);
    atlas.take(FontCut.of(typeface, 200), '大');
    atlas.take(FontCut.of(typeface, 200), '字');
    expect(atlas.pageCount).toBe(2);
  });

  it('paint characters again after being cleared, and accept the late release of old ones', () => {
    const cut = FontCut.of(typeface, 20);
    const oldGlyph = atlas.take(cut, '战');
    atlas.clear();
    const newGlyph = atlas.take(cut, '战');
    atlas.release(oldGlyph);
    expect([oldGlyph.painted, newGlyph.painted, painted.length]).toEqual([false, true, 2]);
    expect(atlas.take(cut, '战')).toBe(newGlyph);
  });

  it('accept even a character that is larger than a page', () => {
    expect(atlas.take(FontCut.of(typeface, 5000, 500), '大').width).toBeLessThanOrEqual(PAGE_SIZE);
  });
});
