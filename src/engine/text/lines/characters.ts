/** Characters that may not begin a line. */
const CLOSING = new Set('，。、！？；：）】》」』〉〕”’…—～·％,.!?;:)]}%');
/** Characters that may not end a line. */
const OPENING = new Set('（【《「『〈〔“‘([{');
/** Code units that make one character together with their neighbours, as in emoji. */
const JOINED = /[\u0300-\u036f\ud800-\udfff]|\u200d|\ufe0f/;
let segmenter: Intl.Segmenter | undefined;

/** Splits a text into what a reader sees as single characters. An emoji may have many code units. */
export function splitCharacters(source: string): string[] {
  const text = source.includes('\r') ? source.replace(/\r\n?/g, '\n') : source;
  if (!JOINED.test(text)) return text.split('');
  if (typeof Intl.Segmenter !== 'function') return Array.from(text);
  segmenter ??= new Intl.Segmenter();
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** Whether a character is as wide as it is high: Chinese, its punctuation, and emoji. */
export function isWide(character: string): boolean {
  return character.charCodeAt(0) >= 0x2e80;
}

export function isBlank(character: string): boolean {
  return character === ' ' || character === '\u3000' || character === '\t';
}

/** Chinese text breaks anywhere but before closing and after opening marks; other scripts only at blanks. */
export function canBreakBetween(left: string, right: string): boolean {
  if (CLOSING.has(right) || OPENING.has(left)) return false;
  return isWide(left) || isWide(right);
}
