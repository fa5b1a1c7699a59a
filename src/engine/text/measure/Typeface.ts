import type { FontCut } from '../glyphs/FontCut';
import type { Glyph } from '../glyphs/Glyph';
import { CanvasMeasurer } from './CanvasMeasurer';
import { EstimateMeasurer } from './EstimateMeasurer';
import type { CharacterBox, TextMeasurer } from './TextMeasurer';

/** The system's own fonts, those with Chinese first, so that both scripts come from the same font. */
const SYSTEM_FONTS =
  '"PingFang SC", "HarmonyOS Sans SC", "Noto Sans SC", "Noto Sans CJK SC", "Source Han Sans SC", "Microsoft YaHei", system-ui, sans-serif';
/** Font size in pixels at which characters are measured. The results are scaled to all other sizes. */
const MEASURED_SIZE = 100;
let measurer: TextMeasurer | undefined;

/** A font in bold, with the measures of its characters, which are shares of the font size. */
export class Typeface {
  /** The sizes and outlines in which its characters are painted, by their numbers. */
  readonly cuts = new Map<string, FontCut>();
  private readonly families: string;
  private readonly boxes = new Map<string, CharacterBox>();
  private readonly pairs = new Map<string, number>();

  /** An empty family stands for the system's own fonts. */
  constructor(family: string) {
    this.families = family ? `${JSON.stringify(family)}, ${SYSTEM_FONTS}` : SYSTEM_FONTS;
  }

  /** The font in CSS notation. */
  css(size: number): string {
    return `bold ${size}px ${this.families}`;
  }

  /** The only size of a bitmap font, whose pictures include the outlines; undefined for other fonts. */
  get drawnSize(): number | undefined {
    return undefined;
  }

  /** The picture of a character in a bitmap font. */
  drawnGlyph(_cut: FontCut, _character: string): Glyph | undefined {
    return undefined;
  }

  box(character: string): CharacterBox {
    let box = this.boxes.get(character);
    if (!box) {
      box = this.measure(character);
      // All digits are as wide as the 0, so that a counting number doesn't jitter.
      if (/^[1-9]$/.test(character)) {
        const { width } = this.box('0');
        const shift = (width - box.width) / 2;
        box = { ...box, width, left: box.left - shift, right: box.right + shift };
      }
      this.boxes.set(character, box);
    }
    return box;
  }

  /** The widths of consecutive characters in a font size, kerning included. */
  widths(characters: readonly string[], size: number): number[] {
    const widths: number[] = [];
    for (let i = 0; i < characters.length; i++) {
      const character = characters[i];
      const next = characters[i + 1];
      const gap = next && isLetter(character) && isLetter(next) ? this.kerning(character + next) : 0;
      widths.push((this.box(character).width + gap) * size);
    }
    return widths;
  }

  /** Change of the distance between two letters, negative where they move closer. */
  private kerning(pair: string): number {
    let gap = this.pairs.get(pair);
    if (gap === undefined) {
      gap = this.measure(pair).width - this.box(pair[0]).width - this.box(pair[1]).width;
      this.pairs.set(pair, gap);
    }
    return gap;
  }

  private measure(text: string): CharacterBox {
    measurer ??= typeof document === 'undefined' ? new EstimateMeasurer() : new CanvasMeasurer();
    const box = measurer.measure(text, this.css(MEASURED_SIZE));
    const share = (length: number) => length / MEASURED_SIZE;
    return {
      width: share(box.width),
      left: share(box.left),
      right: share(box.right),
      up: share(box.up),
      down: share(box.down),
    };
  }
}

/** Whether a character takes part in kerning: Latin letters and punctuation, but no digits. */
function isLetter(character: string): boolean {
  const code = character.charCodeAt(0);
  return code > 0x20 && code < 0x250 && !(code >= 0x30 && code <= 0x39);
}
