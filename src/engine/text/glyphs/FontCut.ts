import type { Typeface } from '../measure/Typeface';
import type { Glyph } from './Glyph';

/** Maximum size in pixels at which letters are painted. Larger ones are stretched. */
const MAX_SIZE = 256;
/** Maximum width of outlines and blurs in pixels. */
const MAX_EDGE = 32;

/** A typeface in one size in device pixels: plain, or as a silhouette with an outline, which may be blurred. */
export class FontCut {
  /** Painted glyphs by their characters. */
  readonly glyphs = new Map<string, Glyph>();

  private constructor(
    readonly typeface: Typeface,
    readonly size: number,
    readonly edge: number,
    readonly blur: number,
  ) {}

  static of(typeface: Typeface, size: number, edge = 0, blur = 0): FontCut {
    const { cuts, drawnSize } = typeface;
    const scale = Math.min(1, MAX_SIZE / size);
    const round = (length: number, max: number) => Math.round(Math.min(length * scale, max) * 4) / 4;
    const numbers = drawnSize
      ? ([drawnSize, 0, 0] as const)
      : ([round(size, MAX_SIZE) || 1, round(edge, MAX_EDGE), round(blur, MAX_EDGE)] as const);
    const key = numbers.join();
    let cut = cuts.get(key);
    if (!cut) {
      cut = new FontCut(typeface, ...numbers);
      cuts.set(key, cut);
    }
    return cut;
  }
}
