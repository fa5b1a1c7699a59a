import type { Node } from '../../scene/Node';
import type { RichRun, TapEvent } from './parseRichText';

/** A part of a text in one style on one line. */
export interface TextSegment {
  readonly run: RichRun;
  readonly event?: TapEvent;
  /** First character, and the one after the last, in the list of the whole text. */
  readonly start: number;
  readonly end: number;
  readonly line: number;
  readonly width: number;
}

/** A picture on a line. The code that makes its node sets the size and anchor. */
export class ImageSegment {
  /** Number of its line, from 0. */
  line = 0;
  /** Offset from its place on the line: "up" or "right,up". */
  offset: string | undefined;
  event: TapEvent | undefined;

  constructor(readonly node: Node) {}

  get width(): number {
    return this.node.width;
  }
}

export type RichSegment = TextSegment | ImageSegment;
