const names = ['color', 'c', 'outline', 'size', 'u', 'on', 'img'] as const;
export type TagName = (typeof names)[number];

export interface Tag {
  readonly name: TagName;
  readonly closes: boolean;
  /** Values by name. A value of the tag itself, as in `<color=red>`, has the tag's name. */
  readonly values: Readonly<Record<string, string>>;
  /** Position after the tag. */
  readonly end: number;
}

const NAME = /<(\/?)([a-z]+)(?=[\s=/>])/y;
const VALUE_NAME = /\s*(?:([a-zA-Z]+)\s*)?=\s*/y;
const PLAIN_VALUE = /[^\s>]*/y;
const END = /\s*\/?>/y;
/** Characters that follow the quote at the end of a value. Before others, a quote belongs to the value. */
const AFTER_QUOTE = /^[\s/>]/;

function match(pattern: RegExp, text: string, at: number): RegExpExecArray | null {
  pattern.lastIndex = at;
  return pattern.exec(text);
}

/**
 * Reads the tag that begins at a "<", or returns undefined if that is plain text. No tag contains another "<", so the
 * time to read a text grows only in proportion to its length.
 */
export function readTag(text: string, at: number): Tag | undefined {
  const head = match(NAME, text, at);
  if (!head || !names.includes(head[2] as TagName)) return undefined;
  // The short form `c` exists only as a closing tag.
  if (head[2] === 'c' && !head[1]) return undefined;
  const next = text.indexOf('<', at + 1);
  const tag = next < 0 ? text.slice(at) : text.slice(at, next);
  const values: Record<string, string> = {};
  let place = head[0].length;
  for (;;) {
    const end = match(END, tag, place);
    if (end) {
      return { name: head[2] as TagName, closes: !!head[1], values, end: at + place + end[0].length };
    }
    const name = match(VALUE_NAME, tag, place);
    if (!name) return undefined;
    place += name[0].length;
    const [value, length] = readValue(tag, place);
    if (length < 0) return undefined;
    values[name[1] || head[2]] = value;
    place += length;
  }
}

/** A value and its length in the text, or -1 when its end is missing. */
function readValue(tag: string, at: number): [value: string, length: number] {
  const quote = tag[at];
  if (quote !== '"' && quote !== "'") {
    const [value] = match(PLAIN_VALUE, tag, at)!;
    const isLast = value.endsWith('/') && tag[at + value.length] === '>';
    return isLast ? [value.slice(0, -1), value.length - 1] : [value, value.length];
  }
  let value = '';
  for (let i = at + 1; i < tag.length; i++) {
    const character = tag[i];
    if (character === '\\' && tag[i + 1] === quote) value += tag[++i];
    else if (character === quote && AFTER_QUOTE.test(tag[i + 1] ?? '')) return [value, i + 1 - at];
    else value += character;
  }
  return ['', -1];
}
