import { Color } from './Color';

export class ColorUtils {
  /** The colour of 0xRRGGBB, fully opaque. */
  static hexToColor(rgb: number): Color {
    return Color.from(rgb);
  }
}
