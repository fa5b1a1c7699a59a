import { Color } from '#runtime/Color';
import type { OutlineLook } from '../draw/TextLook';
import { unescapeRichText } from '../escapeRichText';
import { readTag, type Tag } from './readTag';

/** What a tap does: it calls the method of this name on the components of the text's node. */
export interface TapEvent {
  readonly click?: string;
  readonly param?: string;
}

/** A picture in the text, as its tag describes it. */
export interface ImageStyle {
  readonly src: string;
  readonly imageAlign?: string;
  readonly imageOffset?: string;
  readonly imageWidth?: number;
  readonly imageHeight?: number;
  readonly event?: TapEvent;
}

/** A part of a text in one style, or a picture. */
export interface RichRun {
  readonly text: string;
  readonly image?: ImageStyle;
  readonly color?: Color;
  readonly outline?: OutlineLook;
  readonly size?: number;
  readonly isUnderlined: boolean;
  readonly event?: TapEvent;
}

const DEFAULT_OUTLINE_WIDTH = 1;

/** The styles in force at a place in the text. Each kind of tag closes by itself, so tags may overlap or stay open. */
class OpenStyles {
  private readonly colors: Color[] = [];
  private readonly outlines: OutlineLook[] = [];
  private readonly sizes: (number | undefined)[] = [];
  private readonly underlines: true[] = [];
  private readonly events: TapEvent[] = [];

  apply({ name, closes, values }: Tag): void {
    switch (name) {
      case 'color':
      case 'c':
        if (closes) this.colors.pop();
        else this.colors.push(Color.from(values.color ?? ''));
        break;
      case 'outline':
        if (closes) this.outlines.pop();
        else {
          const color = Color.from(values.color ?? 'black');
          this.outlines.push({ color, width: readNumber(values.width) ?? DEFAULT_OUTLINE_WIDTH });
        }
        break;
      case 'size':
        if (closes) this.sizes.pop();
        else this.sizes.push(readNumber(values.size));
        break;
      case 'u':
        if (closes) this.underlines.pop();
        else this.underlines.push(true);
        break;
      case 'on':
        if (closes) this.events.pop();
        else this.events.push(readEvent(values));
    }
  }

  run(text: string, image?: ImageStyle): RichRun {
    return {
      text,
      image,
      color: this.colors.at(-1),
      outline: this.outlines.at(-1),
      size: this.sizes.at(-1),
      isUnderlined: this.underlines.length > 0,
      event: this.events.at(-1),
    };
  }
}

/** Parses a text with tags. Unknown and unfinished tags are taken as text. */
export function parseRichText(text: string): RichRun[] {
  const runs: RichRun[] = [];
  const open = new OpenStyles();
  let pending = '';
  const flush = () => {
    if (pending) runs.push(open.run(unescapeRichText(pending)));
    pending = '';
  };
  for (let at = 0; at < text.length; ) {
    const next = text.indexOf('<', at);
    const end = next < 0 ? text.length : next;
    pending += text.slice(at, end);
    at = end;
    if (next < 0) break;
    const tag = readTag(text, at);
    if (!tag) {
      pending += text[at++];
      continue;
    }
    flush();
    if (tag.name !== 'img') open.apply(tag);
    else if (!tag.closes) runs.push(open.run('', readImage(tag.values, open.run('').event)));
    at = tag.end;
  }
  flush();
  return runs;
}

function readImage(values: Tag['values'], event: TapEvent | undefined): ImageStyle {
  return {
    src: unescapeRichText(values.src ?? ''),
    imageAlign: values.imageAlign,
    imageOffset: values.imageOffset,
    imageWidth: readNumber(values.width),
    imageHeight: readNumber(values.height),
    event: values.click || values.param ? readEvent(values) : event,
  };
}

function readEvent({ click, param }: Tag['values']): TapEvent {
  return { click, param: param && unescapeRichText(param) };
}

/** Reads a number above 0; anything else gives undefined. */
function readNumber(text: string | undefined): number | undefined {
  const number = Number(text);
  return number > 0 && number < Number.POSITIVE_INFINITY ? number : undefined;
}
