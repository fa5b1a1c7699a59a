import { Color } from '#runtime/Color';
import type { ShadowLook } from './draw/TextLook';
import { TextEffect } from './TextEffect';

/** A soft shadow below the label on the same node, outline included. */
export class LabelShadow extends TextEffect implements ShadowLook {
  readonly color = new Color(0, 0, 0, 110);
  readonly y = -2;
  readonly blur = 1;
}
