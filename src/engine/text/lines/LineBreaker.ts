import { canBreakBetween, isBlank } from './characters';

/** The characters from `start` up to, but without, `end`. */
export interface Line {
  readonly start: number;
  readonly end: number;
  readonly width: number;
}

/** Sums of widths miss the limit by less than this. */
const ROUNDING = 0.01;

/** Puts characters into lines as they come. Blanks at a break hang over the end and count for nothing. */
export class LineBreaker {
  readonly lines: Line[] = [];
  /** Width of the line so far. */
  width = 0;
  private start = 0;
  private index = 0;
  private previous = '';
  /** The same width without the blanks at its end. */
  private inked = 0;
  /** The last place where the line may end, and both widths there. */
  private breakAt = 0;
  private widthAtBreak = 0;
  private inkedAtBreak = 0;

  /** No limit, or 0, breaks only where the text does. */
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
    while (this.limit && this.width + width > this.limit + ROUNDING && place > this.start) {
      // A word that is longer than a whole line breaks where the line ends.
      if (this.breakAt <= this.start) this.allowBreak(place);
      const carried = this.width - this.widthAtBreak;
      this.close(this.breakAt, this.inkedAtBreak, this.breakAt);
      this.width = this.inked = carried;
    }
    this.width += width;
    this.inked = this.width;
  }

  /** Something that is no text, such as a picture. It never breaks the line by itself. */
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
