/** May not begin a line. */
const CLOSING = new Set('，。、！？；：）】》」』〉〕”’…—～·％,.!?;:)]}%');
/** May not end one. */
const OPENING = new Set('（【《「『〈〔“‘([{');
/** Texts that hold none of these have one character in each place. */
const JOINED = /[\u0300-\u036f\ud800-\udfff]|\u200d|\ufe0f/;
let segmenter: Intl.Segmenter | undefined;

/** What a reader takes for single characters: a drawn face may be many in the text. */
export function splitCharacters(source: string): string[] {
  const text = source.includes('\r') ? source.replace(/\r\n?/g, '\n') : source;
  if (!JOINED.test(text)) return text.split('');
  if (typeof Intl.Segmenter !== 'function') return Array.from(text);
  segmenter ??= new Intl.Segmenter();
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** Chinese and what is as wide: characters, their punctuation, drawn faces. */
export function isWide(character: string): boolean {
  return character.charCodeAt(0) >= 0x2e80;
}

export function isBlank(character: string): boolean {
  return character === ' ' || character === '\u3000' || character === '\t';
}

/** Chinese breaks anywhere but before closing and after opening marks; other scripts only at blanks. */
export function canBreakBetween(left: string, right: string): boolean {
  if (CLOSING.has(right) || OPENING.has(left)) return false;
  return isWide(left) || isWide(right);
}
