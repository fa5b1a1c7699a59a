import { canBreakBetween, isBlank } from './characters';
import { type LayoutMaker, type TextLayout, widthOf } from './TextLayout';

/** Scale down to which a text shrinks before it may break into more lines. */
const MIN_UNBROKEN_SCALE = 0.88;
/** Factor by which more lines must enlarge the letters to be worth it. */
const MIN_BREAK_GAIN = 1.08;

/**
 * Lays a text out in the largest font size at which it fits a width and a height. Words are never broken: the text
 * shrinks until the longest one fits.
 */
export function shrink(
  make: LayoutMaker,
  fontSize: number,
  lineHeight: number,
  width: number,
  height: number,
): TextLayout {
  const plain = make(fontSize);
  const scale = Math.min(1, width / widthOf(plain.lines), height / (plain.lines.length * lineHeight));
  if (scale === 1) return plain;
  const unbroken = make(Math.max(1, Math.floor(fontSize * scale)));
  const roomForTwo = height / (2 * lineHeight);
  if (scale >= MIN_UNBROKEN_SCALE || roomForTwo <= scale) return unbroken;
  // A binary search between a size that fits and one that doesn't.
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
  return best.size >= unbroken.size * MIN_BREAK_GAIN ? best : unbroken;
}

function breaksWord({ characters, lines }: TextLayout): boolean {
  return lines.some(({ start }) => {
    const [left, right] = [characters[start - 1], characters[start]];
    if (!left || !right || left === '\n' || isBlank(left) || isBlank(right)) return false;
    return !canBreakBetween(left, right);
  });
}
