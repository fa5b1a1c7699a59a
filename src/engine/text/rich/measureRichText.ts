import { Node } from '../../scene/Node';
import { widthOf } from '../lines/TextLayout';
import { typefaceOf } from '../measure/typefaces';
import { parseRichText } from './parseRichText';
import { RichFlow } from './RichFlow';
import { ImageSegment } from './segments';

/** Stands for any picture: only its width counts. */
const picture = new ImageSegment(new Node('measure'));

/** How wide a rich text in the system's bold letters becomes, and on how many lines it stands, without drawing it. */
export function measureRichText(
  text: string,
  fontSize: number,
  maxWidth = 0,
): { readonly width: number; readonly lines: number } {
  const flow = new RichFlow(maxWidth);
  const typeface = typefaceOf(undefined, true);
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

/** What of a rich text finds room on a line, with "…" at its end if that isn't all. */
export function clipRichText(text: string, fontSize: number, room: number): string {
  const fits = (words: string) => measureRichText(words, fontSize).width <= room;
  if (fits(text)) return text;
  // A tag and an escaped sign are cut nowhere; tags may stay open.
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
