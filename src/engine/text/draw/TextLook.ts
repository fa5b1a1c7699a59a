import type { Color } from '#runtime/Color';
import type { Typeface } from '../measure/Typeface';

export interface OutlineLook {
  readonly color: Color;
  /** Distance by which the outline extends beyond the letters, in design units. */
  readonly width: number;
}

export interface ShadowLook {
  readonly color: Color;
  /** Offset from the letters upwards. */
  readonly y: number;
  /** Width of its soft edge. */
  readonly blur: number;
}

/** How a stretch of text is drawn. */
export interface TextLook {
  readonly typeface: Typeface;
  readonly size: number;
  /** Undefined for the colour of the node. */
  readonly color?: Color;
  readonly outline?: OutlineLook;
  readonly shadow?: ShadowLook;
}
