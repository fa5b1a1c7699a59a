import type { Node } from '../../scene/Node';
import type { RichRun, TapEvent } from './parseRichText';

/** A stretch of text in one style on one line. */
export interface TextSegment {
  readonly run: RichRun;
  readonly event?: TapEvent;
  /** Its characters in the list of the whole text. */
  readonly start: number;
  readonly end: number;
  readonly line: number;
  readonly width: number;
}

/** A picture on a line. Whoever makes its node gives it size and anchor. */
export class ImageSegment {
  /** The line it sits on. */
  line = 0;
  /** How far it stands off its place: "up" or "right,up". */
  offset: string | undefined;
  event: TapEvent | undefined;

  constructor(readonly node: Node) {}

  get width(): number {
    return this.node.width;
  }
}

export type RichSegment = TextSegment | ImageSegment;
