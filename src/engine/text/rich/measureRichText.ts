import { Node } from '../../scene/Node';
import { widthOf } from '../lines/TextLayout';
import { typefaceOf } from '../measure/typefaces';
import { parseRichText } from './parseRichText';
import { RichFlow } from './RichFlow';
import { ImageSegment } from './segments';

/** Placeholder for every picture, as only the width counts. */
const picture = new ImageSegment(new Node('measure'));

/** The width and the number of lines of a rich text in the system's font, without drawing it. */
export function measureRichText(
  text: string,
  fontSize: number,
  maxWidth = 0,
): { readonly width: number; readonly lines: number } {
  const flow = new RichFlow(maxWidth);
  const typeface = typefaceOf();
  for (const run of parseRichText(text)) {
    if (!run.image) flow.addText(run, typeface, run.size ?? fontSize);
    else {
      picture.node.width = run.image.imageWidth ?? 0;
      flow.makeRoom(picture.width);
      flow.addImage(picture);
    }
  }
  flow.finish();
  return { width: widthOf(flow.lines), lines: flow.lines.length };
}

/** Cuts a rich text to the width of a line. A cut text ends with "…". */
export function clipRichText(text: string, fontSize: number, room: number): string {
  const fits = (words: string) => measureRichText(words, fontSize).width <= room;
  if (fits(text)) return text;
  // Tags and escaped characters are never split. Tags may stay open.
  const parts = text.match(/<[^>]*>|&\w+;|./gsu) ?? [];
  const upTo = (count: number) => `${parts.slice(0, count).join('')}…`;
  let [low, high] = [0, parts.length];
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if (fits(upTo(middle))) low = middle;
    else high = middle - 1;
  }
  return upTo(low);
}
