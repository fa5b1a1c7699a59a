/** Characters of the longest name that a player may choose. */
export const LONGEST_NAME = 12;

/** Everything but ideographs, ASCII letters and digits. */
const SPECIAL = /[^\u4E00-\u9FA5a-zA-Z0-9]/;
/** Names of other servers and hosts may be longer, but none fills a screen. */
const LONGEST_SHOWN = 24;

export enum NameFault {
  Empty = 1,
  Special = 2,
  Long = 3,
}

/** What keeps a text from being a player's name; nothing: it can be one. */
export function faultOfName(name: string): NameFault | undefined {
  if (!name) return NameFault.Empty;
  if (SPECIAL.test(name)) return NameFault.Special;
  return name.length > LONGEST_NAME ? NameFault.Long : undefined;
}

/** Joins two words to a name. Where both are too long together, the last one is enough. */
export function joinName(first: string, last: string): string {
  const [whole, short] = [first + last, last].map((name) => name.replace(new RegExp(SPECIAL, 'g'), ''));
  return whole.length > LONGEST_NAME ? short.slice(0, LONGEST_NAME) : whole;
}

/** Another player's name as a screen may show it: on one line, without signs that nobody sees. */
export function shownName(name = ''): string {
  return Array.from(name.replace(/[\p{C}\p{Zl}\p{Zp}]/gu, ''))
    .slice(0, LONGEST_SHOWN)
    .join('');
}
