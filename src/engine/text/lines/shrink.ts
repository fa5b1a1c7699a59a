import { type LayoutMaker, type TextLayout, widthOf } from './TextLayout';

/** Letters shrink to this part before lines break that the text itself doesn't break, and only if two have room. */
const SMALLEST_UNBROKEN = 0.75;

/** The largest letters with which all of the text stands within a width and a height. */
export function shrink(
  make: LayoutMaker,
  fontSize: number,
  lineHeight: number,
  width: number,
  height: number,
): TextLayout {
  const plain = make(fontSize);
  const part = Math.min(1, width / widthOf(plain.lines), height / (plain.lines.length * lineHeight));
  if (part === 1) return plain;
  const unbroken = Math.max(1, Math.floor(fontSize * part));
  if (part >= SMALLEST_UNBROKEN || height < 2 * lineHeight * SMALLEST_UNBROKEN) return make(unbroken);
  // Between a size that fits and one that doesn't.
  let best = make(unbroken);
  let tooLarge = fontSize + 1;
  while (best.size + 1 < tooLarge) {
    const size = Math.floor((best.size + tooLarge) / 2);
    const layout = make(size, width);
    const fits =
      (layout.lines.length * lineHeight * size) / fontSize <= height && widthOf(layout.lines) <= width;
    if (fits) best = layout;
    else tooLarge = size;
  }
  return best;
}
