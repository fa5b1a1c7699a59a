import type { Typeface } from '../measure/Typeface';
import type { Glyph } from './Glyph';

/** Larger letters are painted at this size and stretched. */
const LARGEST = 256;
const WIDEST_EDGE = 32;

/** A typeface in one size of device pixels: plain, or as the silhouette with an edge around it, perhaps softened. */
export class FontCut {
  /** Those that are painted. */
  readonly glyphs = new Map<string, Glyph>();

  private constructor(
    readonly typeface: Typeface,
    readonly size: number,
    readonly edge: number,
    readonly blur: number,
  ) {}

  static of(typeface: Typeface, size: number, edge = 0, blur = 0): FontCut {
    const { cuts, drawnSize } = typeface;
    const part = Math.min(1, LARGEST / size);
    const round = (length: number, most: number) => Math.round(Math.min(length * part, most) * 4) / 4;
    const numbers = drawnSize
      ? ([drawnSize, 0, 0] as const)
      : ([round(size, LARGEST) || 1, round(edge, WIDEST_EDGE), round(blur, WIDEST_EDGE)] as const);
    const key = numbers.join();
    let cut = cuts.get(key);
    if (!cut) {
      cut = new FontCut(typeface, ...numbers);
      cuts.set(key, cut);
    }
    return cut;
  }
}
