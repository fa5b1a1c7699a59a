import { isBlank, splitCharacters } from '../lines/characters';
import { type Line, LineBreaker } from '../lines/LineBreaker';
import type { Typeface } from '../measure/Typeface';
import type { RichRun } from './parseRichText';
import { ImageSegment, type RichSegment } from './segments';

/** Placeholder for a picture among the characters. */
const IMAGE = '\ufffc';

/** Lays the runs of a rich text out in lines, one after another. */
export class RichFlow {
  readonly characters: string[] = [];
  readonly widths: number[] = [];
  /** Texts and pictures in their order. Empty until `finish`. */
  segments: RichSegment[] = [];
  lines: readonly Line[] = [];
  private readonly owners: (RichRun | ImageSegment)[] = [];
  private readonly breaker: LineBreaker;

  constructor(private readonly maxWidth: number) {
    this.breaker = new LineBreaker(maxWidth);
  }

  /** Width of the current line. */
  get lineWidth(): number {
    return this.breaker.width;
  }

  /** Number of the current line, from 0. */
  get line(): number {
    return this.breaker.lines.length;
  }

  newLine(): void {
    this.breaker.newLine();
  }

  /** Starts a new line if the current one has no room for this width. */
  makeRoom(width: number): void {
    if (this.maxWidth > 0 && this.lineWidth > 0 && this.lineWidth + width > this.maxWidth) this.newLine();
  }

  addText(run: RichRun, typeface: Typeface, size: number): void {
    const characters = splitCharacters(run.text);
    const widths = typeface.widths(characters, size);
    for (let i = 0; i < characters.length; i++) {
      this.breaker.add(characters[i], widths[i]);
      this.characters.push(characters[i]);
      this.widths.push(widths[i]);
      this.owners.push(run);
    }
  }

  /** Adds a picture to the current line, even if it doesn't fit. */
  addImage(image: ImageSegment): void {
    image.line = this.line;
    this.breaker.addBlock(image.width);
    this.characters.push(IMAGE);
    this.widths.push(image.width);
    this.owners.push(image);
  }

  finish(): void {
    this.lines = this.characters.length ? this.breaker.finish() : [];
    this.segments = this.lines.flatMap((line, number) => this.cut(line, number));
  }

  /** Divides a line into segments, which end where the style changes. */
  private cut({ start, end }: Line, line: number): RichSegment[] {
    const segments: RichSegment[] = [];
    for (let from = start; from < end; ) {
      const owner = this.owners[from];
      let to = from + 1;
      if (owner instanceof ImageSegment) segments.push(owner);
      else {
        while (to < end && this.owners[to] === owner) to++;
        const width = this.widthOf(from, to === end ? this.inkEnd(from, to) : to);
        segments.push({ run: owner, event: owner.event, start: from, end: to, line, width });
      }
      from = to;
    }
    return segments;
  }

  private widthOf(start: number, end: number): number {
    let width = 0;
    for (let i = start; i < end; i++) width += this.widths[i];
    return width;
  }

  /** Where a segment ends without the blanks at a line break, which don't count for its width. */
  private inkEnd(start: number, end: number): number {
    let last = end;
    if (this.maxWidth) while (last > start && isBlank(this.characters[last - 1])) last--;
    return last;
  }
}
