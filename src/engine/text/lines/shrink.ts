import { canBreakBetween, isBlank } from './characters';
import { type LayoutMaker, type TextLayout, widthOf } from './TextLayout';

/** One line may shrink to this part before the text takes a second one. */
const SMALLEST_UNBROKEN = 0.88;
/** Lines that the text itself doesn't have must make the letters larger by this. */
const WORTH_BREAKING = 1.08;

/**
 * The largest letters with which all of the text stands within a width and a height. Words stay whole: a long one shrinks
 * instead.
 */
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
  const unbroken = make(Math.max(1, Math.floor(fontSize * part)));
  const roomForTwo = height / (2 * lineHeight);
  if (part >= SMALLEST_UNBROKEN || roomForTwo <= part) return unbroken;
  // Between a size that fits and one that doesn't.
  let best = unbroken;
  let tooLarge = fontSize + 1;
  while (best.size + 1 < tooLarge) {
    const size = Math.floor((best.size + tooLarge) / 2);
    const layout = make(size, width);
    const fits =
      (layout.lines.length * lineHeight * size) / fontSize <= height &&
      widthOf(layout.lines) <= width &&
      !breaksWord(layout);
    if (fits) best = layout;
    else tooLarge = size;
  }
  return best.size >= unbroken.size * WORTH_BREAKING ? best : unbroken;
}

function breaksWord({ characters, lines }: TextLayout): boolean {
  return lines.some(({ start }) => {
    const [left, right] = [characters[start - 1], characters[start]];
    if (!left || !right || left === '\n' || isBlank(left) || isBlank(right)) return false;
    return !canBreakBetween(left, right);
  });
}
