import { breakLines } from './LineBreaker';
import type { TextLayout } from './TextLayout';

/** Marks a text that was cut. */
export const ELLIPSIS = '…';

/** Cuts a text after a number of lines and ends it with an ellipsis. */
export function clamp(layout: TextLayout, count: number, width: number, moreWidth: number): TextLayout {
  const { lines } = layout;
  if (lines.length <= count) return layout;
  const { start, end } = lines[count - 1];
  let last = end;
  let room = width - moreWidth;
  for (let i = start; i < end; i++) {
    room -= layout.widths[i];
    if (room >= 0) continue;
    last = i;
    break;
  }
  const characters = [...layout.characters.slice(0, last), ELLIPSIS];
  const widths = [...layout.widths.slice(0, last), moreWidth];
  return { ...layout, characters, widths, lines: breakLines(characters, widths, width) };
}
