/** Maximum number of characters in a name that a player chooses. */
export const LONGEST_NAME = 12;

/** Everything but ideographs, ASCII letters and digits. */
const SPECIAL = /[^\u4E00-\u9FA5a-zA-Z0-9]/;
/** Names from other servers may be longer. Screens show only their first characters. */
const LONGEST_SHOWN = 24;

export enum NameFault {
  Empty = 1,
  Special = 2,
  Long = 3,
}

/** The reason why a text can't be a player's name; undefined if it can. */
export function faultOfName(name: string): NameFault | undefined {
  if (!name) return NameFault.Empty;
  if (SPECIAL.test(name)) return NameFault.Special;
  return name.length > LONGEST_NAME ? NameFault.Long : undefined;
}

/** Joins two words to a name. If that is too long, the last word alone is used. */
export function joinName(first: string, last: string): string {
  const [whole, short] = [first + last, last].map((name) => name.replace(new RegExp(SPECIAL, 'g'), ''));
  return whole.length > LONGEST_NAME ? short.slice(0, LONGEST_NAME) : whole;
}

/** Another player's name for display: one line, without invisible characters. */
export function shownName(name = ''): string {
  return Array.from(name.replace(/[\p{C}\p{Zl}\p{Zp}]/gu, ''))
    .slice(0, LONGEST_SHOWN)
    .join('');
}
