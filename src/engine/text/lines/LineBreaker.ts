import { canBreakBetween, isBlank } from './characters';

/** The characters from `start` up to, but without, `end`. */
export interface Line {
  readonly start: number;
  readonly end: number;
  readonly width: number;
}

/** Tolerance for sums of widths, which may exceed the limit through rounding. */
const WIDTH_TOLERANCE = 0.01;

/** Breaks characters into lines, one by one. Blanks at a line break don't count for the line's width. */
export class LineBreaker {
  readonly lines: Line[] = [];
  /** Width of the current line. */
  width = 0;
  private start = 0;
  private index = 0;
  private previous = '';
  /** Width of the current line without the blanks at its end. */
  private inked = 0;
  /** The last place where the line may end; `width` and `inked` at that place follow. */
  private breakAt = 0;
  private widthAtBreak = 0;
  private inkedAtBreak = 0;

  /** A limit of 0 breaks lines only at line feeds. */
  constructor(private readonly limit = 0) {}

  add(character: string, width: number): void {
    const { previous } = this;
    const place = this.index++;
    this.previous = character;
    if (character === '\n') {
      this.close(place, this.limit ? this.inked : this.width, this.index);
      return;
    }
    if (isBlank(character)) {
      this.width += width;
      this.allowBreak(place + 1);
      return;
    }
    if (previous && canBreakBetween(previous, character)) this.allowBreak(place);
    while (this.limit && this.width + width > this.limit + WIDTH_TOLERANCE && place > this.start) {
      // A word that is longer than a whole line breaks where the line ends.
      if (this.breakAt <= this.start) this.allowBreak(place);
      const carried = this.width - this.widthAtBreak;
      this.close(this.breakAt, this.inkedAtBreak, this.breakAt);
      this.width = this.inked = carried;
    }
    this.width += width;
    this.inked = this.width;
  }

  /** Adds something that is no text, such as a picture. It never starts a new line by itself. */
  addBlock(width: number): void {
    this.index++;
    this.width += width;
    this.inked = this.width;
    this.previous = '';
    this.allowBreak(this.index);
  }

  newLine(): void {
    this.close(this.index, this.limit ? this.inked : this.width, this.index);
  }

  finish(): readonly Line[] {
    this.newLine();
    return this.lines;
  }

  private allowBreak(place: number): void {
    this.breakAt = place;
    this.widthAtBreak = this.width;
    this.inkedAtBreak = this.inked;
  }

  private close(end: number, width: number, next: number): void {
    this.lines.push({ start: this.start, end, width });
    this.start = this.breakAt = next;
    this.width = this.inked = 0;
  }
}

/** The lines of a text whose characters have these widths. */
export function breakLines(
  characters: readonly string[],
  widths: readonly number[],
  limit = 0,
): readonly Line[] {
  const breaker = new LineBreaker(limit);
  for (let i = 0; i < characters.length; i++) breaker.add(characters[i], widths[i]);
  return breaker.finish();
}
